namespace MORV.Client;

/// <summary>One requirement of the lagoon, with a check mark if the party meets it.</summary>
public sealed class LootLagoonRequirementEntry : DescriptorVisual
{
    [FromLayout] private readonly SceneObject? m_checkRoot;

    public enum SortOrder { Class, Element, Faction }

    public int DescriptorTID { get; private set; }

    /// <summary>Fills the rows with the requirements, sorted by kind. Surplus rows stay unchanged.</summary>
    public static void InitializeRequirements(
        IReadOnlyList<LootLagoonRequirementEntry> entries, IEnumerable<int> requirements, IEnumerable<SortOrder> order)
    {
        foreach (var (entry, requirement) in entries.Zip(requirements.Order(new RequirementSorter(order))))
            entry.Initialize(requirement);
    }

    /// <summary>Updates the check marks. Each descriptor of a hero counts for only one row, the first that requires it.</summary>
    public static void UpdateRequirements(IReadOnlyList<LootLagoonRequirementEntry> entries, IEnumerable<string> party)
    {
        var brought = party.Select(Session.GetCombatantSaveData).OfType<CombatantSaveData>()
            .SelectMany(hero => hero.GetTemplate(Session.Loader)?.DescriptorTIDs ?? []).ToList();
        foreach (var entry in entries)
            entry.SetComplete(brought.Remove(entry.DescriptorTID));
    }

    public override void Initialize(int descriptorTID)
    {
        base.Initialize(descriptorTID);
        DescriptorTID = descriptorTID;
        SetComplete(false);
    }

    public void SetComplete(bool value) => m_checkRoot?.IsActive = value;

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        DescriptorTID = tid.NULL;
    }

    /// <summary>Compares descriptors by the position of their kind in the order. Kinds that aren't in it come first.</summary>
    public sealed class RequirementSorter(IEnumerable<SortOrder> sortOrder) : IComparer<int>
    {
        private readonly List<SortOrder> m_sortOrder = [.. sortOrder];

        public int Compare(int lhs, int rhs) => GetSortIndex(lhs).CompareTo(GetSortIndex(rhs));

        public int GetSortIndex(int descriptorTID)
        {
            var settings = Session.GameSettings;
            return m_sortOrder.IndexOf(
                settings.IsCombatClassDescriptor(descriptorTID) ? SortOrder.Class
                : settings.IsElementDescriptor(descriptorTID) ? SortOrder.Element
                : SortOrder.Faction);
        }
    }
}
