namespace MORV.Client;

/// <summary>Shows which requirements of the lagoon the party doesn't meet.</summary>
public sealed class LootLagoonRequirementsFailedUI : Component
{
    [FromLayout] private readonly List<LootLagoonRequirementEntry> m_requirementEntries = [];

    public void Initialize(
        IReadOnlyList<int> requirements, IReadOnlyList<string> party, IReadOnlyList<LootLagoonRequirementEntry.SortOrder> sortOrder)
    {
        LootLagoonRequirementEntry.InitializeRequirements(m_requirementEntries, requirements, sortOrder);
        LootLagoonRequirementEntry.UpdateRequirements(m_requirementEntries, party);
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
