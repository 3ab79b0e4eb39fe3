using SortType = MORV.Client.CharacterInventoryPanel.SortType;

namespace MORV.Client;

/// <summary>
/// The order of a list of heroes: those that can be unlocked, the owned ones by the chosen key, the other locked ones.
/// </summary>
public sealed class CharacterLibrarySorter(SortType sortType, GameSession session) : IComparer<CombatantCullNodeData>
{
    public int Compare(CombatantCullNodeData? left, CombatantCullNodeData? right) =>
        KeyOf(right!.Data).CompareTo(KeyOf(left!.Data));

    /// <summary>The higher key comes first.</summary>
    private (int Group, int LockedPriority, int Chosen, int Power, int TID) KeyOf(CharacterEntry.EntryInitData hero) =>
        (GroupOf(hero), hero.Locked ? hero.Combatant.Template!.m_sortPriority : 0, ChosenKeyOf(hero), hero.Power,
            hero.SaveData.CombatantTID);

    private int GroupOf(CharacterEntry.EntryInitData hero)
    {
        if (hero.Locked)
            return hero.Combatant.CanUnlock() ? 3 : 1;

        // A locked hero is listed there because it is recommended: it stands before the owned ones that aren't.
        return sortType == SortType.Recommended && !hero.IsRecommended ? 0 : 2;
    }

    private int ChosenKeyOf(CharacterEntry.EntryInitData hero) => sortType switch
    {
        SortType.Level => hero.SaveData.Progress.m_level,
        SortType.Stars => hero.SaveData.Progress.HeroRank,
        SortType.CombatClass => PriorityOf(session.GameSettings.GetCombatClassDescriptor(hero.Combatant.Template!.DescriptorTIDs)),
        SortType.Faction => PriorityOf(session.GameSettings.GetFactionDescriptor(hero.Combatant.Template!.DescriptorTIDs)),
        SortType.Recommended => hero.IsRecommended ? 1 : 0,
        _ => 0,
    };

    private int PriorityOf(int descriptorTID) =>
        session.Loader.LoadAsset<DescriptorTemplate>(descriptorTID)?.SortPriority ?? int.MinValue;
}
