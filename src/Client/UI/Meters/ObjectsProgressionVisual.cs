namespace MORV.Client;

/// <summary>Progress as a row of marks, one for each step: stars, pips, open slots.</summary>
public sealed class ObjectsProgressionVisual : ProgressionVisual
{
    /// <summary>The first of them are shown, as many as the state has steps; those of the second list for the previewed state.</summary>
    private readonly List<SceneObject> m_currProgressionAnchor = [], m_nextProgressionAnchor = [];

    /// <summary>Shown when there is no further step, and none is previewed.</summary>
    private readonly List<SceneObject> m_currMaxProgressionAnchor = [];

    protected override void Refresh()
    {
        if (CurrentState is null)
        {
            ShowMarks(m_currProgressionAnchor, 0);
            ShowMaximum(false);
        }
        else if (ForProgression == ProgressionType.HeroRank)
        {
            RefreshHeroRank();
        }
        else
        {
            ShowMarks(m_currProgressionAnchor, Shown);
            if (NextState is not null)
                ShowMarks(m_nextProgressionAnchor, NextState.GetProgressDisplay(ForProgression));
            ShowMaximum(NextState is null && GetProgressionCostTable()?.GetCostByIndex(Shown) is null);
        }
    }

    private static void ShowMarks(List<SceneObject> marks, int count)
    {
        foreach (var (index, mark) in marks.Index())
            mark.IsActive = index < count;
    }

    private void ShowMaximum(bool value) => m_currMaxProgressionAnchor.ForEach(mark => mark.IsActive = value);

    /// <summary>Ranks are bought slot by slot in any order, so each mark stands for a slot of its own.</summary>
    private void RefreshHeroRank()
    {
        var slots = Enum.GetValues<HeroRankFlags>().Where(slot => slot != HeroRankFlags.None).ToList();
        foreach (var (mark, slot) in m_currProgressionAnchor.Zip(slots))
            mark.IsActive = CurrentState!.m_heroRankFlags.HasFlag(slot);
        var shown = m_currProgressionAnchor.Count > 0 ? slots.Take(m_currProgressionAnchor.Count) : slots;
        ShowMaximum(shown.All(slot => CurrentState!.m_heroRankFlags.HasFlag(slot)));
    }
}
