namespace MORV.Client;

// In the loot lagoon, the team must meet certain requirements in each fight.
public partial class CharacterSelectionUI
{
    [FromLayout] private readonly SceneObject? m_demands;
    [FromLayout] private readonly List<LootLagoonRequirementEntry> m_requirementEntries = [];

    /// <summary>Lists the lagoon's requirements, with a check mark for each that the team meets.</summary>
    private void ShowDemands()
    {
        var isAtLagoon = InitInfo.Owner is BoardEncounterOwner && Session.CurrentGameMode is LootLagoonActivityTemplate;
        m_demands?.IsActive = isAtLagoon;
        if (!isAtLagoon)
            return;
        LootLagoonRequirementEntry.InitializeRequirements(
            m_requirementEntries, Session.ActivitySaveData.LootLagoonRequirements, Enum.GetValues<LootLagoonRequirementEntry.SortOrder>());
        LootLagoonRequirementEntry.UpdateRequirements(m_requirementEntries, InitInfo.PlayerTeam!.CombatantIDs);
    }
}
