/**
 * Supplies the Portuguese text for a guided planner tour, one entry per step, leading from walls
 * and openings through floor, products and 3D to saving. The wording relies on that sequence:
 * moveWall drags the selection made in selectWall, and addRooms begins with "E este", so it makes
 * sense only straight after levels. levels and addRooms have a description but no title, so
 * display code must accept its absence. leave is a bare string rather than a step and has to be
 * skipped when looping over the entries.
 */
export const plannerTutorial = {
  selectWall: {
    title: 'Selecione uma parede',
    description: 'Selecione a parede que você quer alterar (em 2D).',
  },
  moveWall: { title: 'Mover uma parede', description: 'Arraste a seleção para mover a parede.' },
  addOpening: {
    title: 'Adicionar uma porta ou janela',
    description: 'Toque neste ícone na barra de ferramentas ou na parte inferior da tela',
  },
  openingAdded: {
    title: 'Muito bem!',
    description: 'Você adicionou sua primeira porta ou janela. Agora vamos à decoração',
  },
  selectFloor: { title: 'Trocar o revestimento do piso', description: 'Comece selecionando o piso.' },
  changeFloor: {
    title: 'Trocar o revestimento do piso',
    description: 'Toque neste ícone na barra de ferramentas ou na parte inferior da tela',
  },
  addProduct: {
    title: 'Adicionar um produto',
    description: 'Abra o catálogo pela barra de ferramentas ou pelo ícone na parte inferior da tela.',
  },
  moveProduct: {
    title: 'Mover um produto',
    description: 'Arraste o objeto pela planta e gire-o com a alça.',
  },
  switchTo3D: { title: 'Mudar para 3D', description: 'Troque de vista na parte superior da tela.' },
  save: {
    title: 'Salve seu projeto',
    description: 'Toque neste ícone na parte superior da tela para salvar sua planta.',
  },
  basicsMastered: {
    title: 'Muito bem!',
    description: 'Você já domina o básico! Há muitas outras funções para explorar.',
  },
  levels: { description: 'Com a sua conta conectada, este ícone permite adicionar andares e trocar de andar.' },
  addRooms: { description: 'E este permite adicionar paredes, cômodos, áreas externas...' },
  drawFirstWall: { title: 'Desenhe sua primeira parede', description: 'Use sua planta para desenhar os cômodos' },
  leave: 'Sair',
}
