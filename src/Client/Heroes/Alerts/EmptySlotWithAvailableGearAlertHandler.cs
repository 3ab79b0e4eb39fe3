namespace MORV.Client;

/// <summary>
/// The alerts for empty gear slots that could be filled, identified by the slot's index. They are for the hero whose gear was last shown.
/// </summary>
public sealed class EmptySlotWithAvailableGearAlertHandler : MappedAlertHandlerT<int>
{
    private readonly List<int> m_emptySlotsWithAvailableGear = [];

    public override string AlertName => "EmptySlotWithAvailableGear";

    public override void Initialize() => CharacterSheetGearTab.OnGearShownForCharacter += OnGearShownForCharacter;

    private void OnGearShownForCharacter(CombatantSaveData? hero)
    {
        DataToAlertActive.Clear();
        AlertHelpers.GatherCombatantEmptySlotWithAvailableGearAlerts(hero, m_emptySlotsWithAvailableGear);
        m_emptySlotsWithAvailableGear.ForEach(slot => SetAlertActive(slot, true));
    }
}
