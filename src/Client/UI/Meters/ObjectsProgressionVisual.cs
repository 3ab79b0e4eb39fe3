namespace MORV.Client;

/// <summary>Shows progress as separate marks: one for each level, or one for each star that a hero can earn.</summary>
public sealed class ObjectsProgressionVisual : ProgressionVisual
{
    /// <summary>The marks for the current state.</summary>
    [FromLayout] private readonly List<SceneObject> m_currProgressionAnchor = [];

    /// <summary>The marks for the previewed state.</summary>
    [FromLayout] private readonly List<SceneObject> m_nextProgressionAnchor = [];

    /// <summary>The marks that are shown at the maximum.</summary>
    [FromLayout] private readonly List<SceneObject> m_currMaxProgressionAnchor = [];

    public override void Refresh()
    {
        if (CurrentState is not { } current)
            return;
        if (ForProgression == ProgressionType.HeroRank)
        {
            RefreshHeroRank();
            return;
        }

        Show(m_currProgressionAnchor, current.GetProgressDisplay(ForProgression));
        Show(m_nextProgressionAnchor, NextState?.GetProgressDisplay(ForProgression) ?? 0);
        ShowMax(NextState is null && GetProgressionCostTable()?.GetCostByIndex(current.GetProgress(ForProgression) + 1) is null);
    }

    /// <summary>Updates the marks of a hero's stars. Each star has its own mark, because they can be earned in any order.</summary>
    public void RefreshHeroRank()
    {
        if (CurrentState is not { } current)
            return;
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
