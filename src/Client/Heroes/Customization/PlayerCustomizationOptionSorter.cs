namespace MORV.Client;

/// <summary>Sorts customization options for the lists in which they are offered.</summary>
public sealed class PlayerCustomizationOptionSorter
    : IComparer<PlayerCustomizationOptionTemplate?>, IComparer<TokenModelBaseEntry.PlayerCustomizationOptionInitData?>
{
    public int Compare(PlayerCustomizationOptionTemplate? left, PlayerCustomizationOptionTemplate? right)
    {
        if (left is null || right is null)
            return (left is null).CompareTo(right is null);
        var byPriority = right.m_sortPriority.CompareTo(left.m_sortPriority);
        var byPatronage = left.m_vipLevel.CompareTo(right.m_vipLevel);
        return byPriority != 0 ? byPriority : byPatronage != 0 ? byPatronage : right.TID.CompareTo(left.TID);
    }

    /// <summary>Figures for the token aren't sorted by patron level.</summary>
    public int Compare(TokenModelBaseEntry.PlayerCustomizationOptionInitData? left, TokenModelBaseEntry.PlayerCustomizationOptionInitData? right)
    {
        if (left?.Template is not { } one || right?.Template is not { } other)
            return (left?.Template is null).CompareTo(right?.Template is null);
        var byPriority = other.m_sortPriority.CompareTo(one.m_sortPriority);
        return byPriority != 0 ? byPriority : other.TID.CompareTo(one.TID);
    }
}

/// <summary>Sorts the player's heroes for the lists in which they are offered as a picture or for the token.</summary>
public sealed class CombatatantSorter : IComparer<CombatantTemplate?>
{
    public int Compare(CombatantTemplate? left, CombatantTemplate? right)
    {
        if (left is null || right is null)
            return (left is null).CompareTo(right is null);
        var byPriority = right.m_sortPriority.CompareTo(left.m_sortPriority);
        return byPriority != 0 ? byPriority : right.TID.CompareTo(left.TID);
    }
}
