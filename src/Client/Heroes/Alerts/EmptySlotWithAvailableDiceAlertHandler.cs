namespace MORV.Client;

/// <summary>
/// The alerts for empty dice slots that could be filled, identified by <see cref="SkillSaveData.GetSlotAlertID"/>. They are for the hero
/// whose skills were last shown.
/// </summary>
public sealed class EmptySlotWithAvailableDiceAlertHandler : MappedAlertHandlerT<string>
{
    private readonly List<string> m_emptySlotsWithAvailableDice = [];

    public override string AlertName => "EmptySlotWithAvailableDice";

    public override void Initialize() => CharacterSheetSkillsTab.OnSkillsShownForCharacter += OnSkillsShownForCharacter;

    private void OnSkillsShownForCharacter(CombatantSaveData? hero)
    {
        if (hero is null)
            return;

        DataToAlertActive.Clear();
        foreach (var skill in AlertHelpers.SkillsOf(hero))
        {
            AlertHelpers.GatherSkillEmptySlotWithAvailableDiceAlerts(hero, skill, m_emptySlotsWithAvailableDice);
            m_emptySlotsWithAvailableDice.ForEach(slot => SetAlertActive(slot, true));
        }
    }
}
