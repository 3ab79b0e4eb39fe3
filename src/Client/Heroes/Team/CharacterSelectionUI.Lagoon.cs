namespace MORV.Client;

// At the lagoon the team must suit the boatman in each fight.
public partial class CharacterSelectionUI
{
    private readonly SceneObject? m_demands;
    private readonly List<LootLagoonRequirementEntry> m_requirementEntries = [];

    /// <summary>What he wants to see, with a check mark for what the team brings.</summary>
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
