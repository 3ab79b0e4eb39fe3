namespace MORV.Client;

/// <summary>By the slot's index, for the hero whose gear was shown last.</summary>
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
