namespace MORV.Client;

/// <summary>Progress as separate marks: one for each level, or one for each star that a hero can earn.</summary>
public sealed class ObjectsProgressionVisual : ProgressionVisual
{
    /// <summary>Those of the current state, and those of the one to preview.</summary>
    private readonly List<SceneObject> m_currProgressionAnchor = [], m_nextProgressionAnchor = [];

    /// <summary>Shown when there is nothing left to reach.</summary>
    private readonly List<SceneObject> m_currMaxProgressionAnchor = [];

    protected override void Refresh()
    {
        if (CurrentState is not { } current)
            return;
        if (ForProgression == ProgressionType.HeroRank)
        {
            RefreshHeroRank(current);
            return;
        }

        Show(m_currProgressionAnchor, current.GetProgressDisplay(ForProgression));
        Show(m_nextProgressionAnchor, NextState?.GetProgressDisplay(ForProgression) ?? 0);
        ShowMax(NextState is null && GetProgressionCostTable()?.GetCostByIndex(current.GetProgress(ForProgression) + 1) is null);
    }

    /// <summary>Stars are earned in any order, so each has a mark of its own.</summary>
    private void RefreshHeroRank(ProgressionSaveData current)
    {
        var stars = Enum.GetValues<HeroRankFlags>().Where(flag => flag != HeroRankFlags.None).Zip(m_currProgressionAnchor).ToList();
        foreach (var (flag, mark) in stars)
            mark.IsActive = current.m_heroRankFlags.HasFlag(flag);
        ShowMax(stars.TrueForAll(star => star.Second.IsActive));
    }

    private void ShowMax(bool isShown) => m_currMaxProgressionAnchor.ForEach(mark => mark.IsActive = isShown);

    private static void Show(List<SceneObject> marks, int count)
    {
        foreach (var (index, mark) in marks.Index())
            mark.IsActive = index < count;
    }
}
