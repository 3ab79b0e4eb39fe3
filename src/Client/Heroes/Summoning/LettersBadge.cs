namespace MORV.Client;

/// <summary>On the button that leads to the portals: how many letters wait to be written.</summary>
public sealed class LettersBadge : Component
{
    private readonly SceneObject m_badge = null!;
    private readonly Label m_count = null!;

    protected override void OnActivated()
    {
        GameManager.Session.OnCurrencyCacheUpdated += Refresh;
        Refresh();
    }

    protected override void OnDeactivated() => GameManager.Session.OnCurrencyCacheUpdated -= Refresh;

    private void Refresh()
    {
        int count = Portals.Open.DistinctBy(portal => portal.Letter()?.ID).Sum(Portals.LettersHeld);
        m_badge.IsActive = count > 0;
        m_count.SetNumber(Math.Min(count, 99));
    }
}
