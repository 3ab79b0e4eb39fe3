namespace MORV.Client;

/// <summary>Leaves the gear that has all of the chosen stats.</summary>
public sealed class GearInventoryFilterPanel : InventoryFilterPanel
{
    private List<(int StatTID, FilterToggle Toggle)> m_stats = [];

    protected override void ResetFilter()
    {
        var session = GameManager.Session;
        m_stats =
        [
            .. session.Loader.Require<StatMappingTemplate>(session.GameSettings.m_gearStatMappingTID).StatList
                .Select(stat => (stat, AddToggle(session.Loader.Require<StatTemplate>(stat).DisplayName))),
        ];
    }

    protected override bool Passes(ItemSaveData item) =>
        m_stats.TrueForAll(stat => !stat.Toggle.IsOn || ContainsStat(item, stat.StatTID));

    private static bool ContainsStat(ItemSaveData item, int statTID)
    {
        var session = GameManager.Session;
        List<StatModification> fromTalents = [];
        foreach (int talent in item.GetAmuletBonusTalentTIDs(null, session, appliedTalentsOnly: false) ?? [])
            session.Loader.LoadAsset<TalentTemplate>(talent)
                ?.GetStatMods(fromTalents, item.Progress, null, StatModification.Source.Talent);
        return item.StatBonuses.Exists(bonus => bonus.StatTID == statTID && bonus.UpgradeCount > 0)
            || fromTalents.Exists(modification => modification.StatTID == statTID);
    }
}
