namespace MORV.Client;

/// <summary>A sealed answer. Its wax tells how great the best hero inside is.</summary>
public sealed class SummoningScrollAppearanceVisual : Component
{
    private readonly List<Image> m_waxen = [];

    /// <summary>By the rank that a hero begins with; the last holds for all higher ones.</summary>
    private readonly List<Color> m_waxes = [];

    private Action? m_onArrivalComplete, m_onOpeningComplete;

    public void Initialize(IEnumerable<MORVDisplayInfo> contents, Action? onArrivalComplete = null)
    {
        (m_onArrivalComplete, m_onOpeningComplete) = (onArrivalComplete, null);
        var wax = m_waxes[Math.Clamp(contents.Select(StartingRank).DefaultIfEmpty().Max(), 0, m_waxes.Count - 1)];
        m_waxen.ForEach(image => image.Color = wax with { A = image.Color.A });
        if (onArrivalComplete is not null)
            AudioManager.PlaySound("letter");
    }

    public void OpenScroll(Action onOpeningComplete)
    {
        m_onOpeningComplete = onOpeningComplete;
        Owner.Get<Animator>()!.SetTrigger("tActivate");
        AudioManager.PlaySound("unfold");
    }

    private static int StartingRank(MORVDisplayInfo info) => ProgressionMappingTemplate.CreateStartingProgress(
        info.GetAssociatedCombatant()?.m_progressionMappingTID
            ?? (info.OriginalObject as InventoryItemTemplate)?.m_progressionMappingTID ?? 0,
        GameManager.Session.Loader).HeroRank;

    [AnimatorEvent]
    private void OnScrollArrivalComplete() => m_onArrivalComplete?.Invoke();

    [AnimatorEvent]
    private void OnEndComplete() => m_onOpeningComplete?.Invoke();
}
