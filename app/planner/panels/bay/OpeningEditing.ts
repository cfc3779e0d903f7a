import { makeAutoObservable } from 'mobx'

import { type Length, type OpeningDefinition, ParameterTypes } from '@/services/planner/vocabulary'

import { type EditedParameter, workingCopy } from '../editedParameter'

/** A copy of the settings of a door or window, for as long as their panel is open. */
export class OpeningEditing {
  readonly parameters: EditedParameter[]
  altitude: Length
  wallSide: 1 | -1
  openingSide: 1 | -1

  constructor(private readonly selection: OpeningDefinition) {
    this.parameters = (selection.parameters ?? []).map(workingCopy)
    this.altitude = String(selection.altitude.currentValue ?? '')
    this.wallSide = selection.wallSide.currentValue
    this.openingSide = selection.openingSide.currentValue
    makeAutoObservable<this, 'selection'>(this, { selection: false, parameters: false }, { autoBind: true })
  }

  /** Width and height, as far as they can be changed. */
  get sizes(): EditedParameter[] {
    return [this.find('width') ?? this.find('battantWidth'), this.find('height')].flatMap(size => size ?? [])
  }
  get position(): EditedParameter | undefined {
    return this.find('installation_position')
  }
  get products(): EditedParameter[] {
    return this.parameters.filter(({ type }) => type === ParameterTypes.PRODUCT)
  }

  setAltitude(altitude: Length): void {
    this.altitude = altitude
  }
  setWallSide(side: 1 | -1): void {
    this.wallSide = side
  }
  setOpeningSide(side: 1 | -1): void {
    this.openingSide = side
  }

  /** What the plan gets. It may take less than that, so the selection stays as it was. */
  result(): OpeningDefinition {
    const { selection } = this
    return {
      ...selection,
      parameters: this.parameters.map(parameter => ({ ...parameter })),
      altitude: { ...selection.altitude, currentValue: this.altitude },
      wallSide: { ...selection.wallSide, currentValue: this.wallSide },
      openingSide: { ...selection.openingSide, currentValue: this.openingSide },
    }
  }

  private find(id: string): EditedParameter | undefined {
    return this.parameters.find(parameter => parameter.id === id)
  }
}
