namespace MORV.Service;

/// <summary>The stash of a board. Its contents are rolled in advance, and offered when the meter is full.</summary>
internal static class Stash
{
    /// <summary>Rolls what the next full stash will offer. Empty if the board has no stash.</summary>
    public static List<SKUAmount> RollForge(BoardVisit visit)
    {
        var state = visit.State;
        state.m_lastStashSeed = state.CSRStashSeed != 0 ? state.CSRStashSeed : visit.RNG.Next(1, int.MaxValue);
        return visit.Board.Template.RollStashRewardOutcomes(visit.Session, state.LastStashSeed) ?? [];
    }

    /// <summary>Does nothing if the board has no stash.</summary>
    public static void AddXP(BoardVisit visit, int amount)
    {
        if (visit.Board.Template.Stash is null)
            return;
        visit.Mods.ActualTotalStashXPChange += amount;
        visit.Mods.VisualizeTotalStashXPChange += amount;
    }

    /// <summary>Offers the contents if the meter is full: only once per turn, even if it was filled several times.</summary>
    public static void OfferIfFull(BoardVisit visit)
    {
        var session = visit.Session;
        var mods = visit.Mods;
        if (mods.ActualTotalStashXPChange <= 0
            || session.BoardSaveData.StashXP + mods.ActualTotalStashXPChange < session.BoardSettings.MaxStashXP)
            return;

        // On the home tile, everything is repaired before the stash opens.
        var broken = mods.NewState is LandOnHomeTileState ? [] : mods.SabotagedForgeIndices ?? visit.State.SabotagedForgeIndices;
        mods.StashRewardOutcomes = visit.State.GetForgeOutcomes(broken);
    }

    /// <summary>Sabotages one more reward, which halves it, up to the limit.</summary>
    public static void Sabotage(BoardVisit visit)
    {
        var broken = visit.State.m_sabotagedForgeIndexes;
        var whole = Enumerable.Range(0, visit.State.m_forgeSKUs.Count).Except(broken).ToList();
        if (whole.Count == 0 || broken.Count >= visit.Session.BoardSettings.MaxSabotageSlots)
            return;

        visit.Mods.PrevSabotagedForgeIndices = broken;
        visit.Mods.SabotagedForgeIndices = [.. broken, whole[visit.RNG.Next(whole.Count)]];
    }
}
