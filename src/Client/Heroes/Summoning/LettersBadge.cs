namespace MORV.Client;

/// <summary>On the button that leads to the portals: how many letters wait to be written.</summary>
public sealed class LettersBadge : CountBadge
{
    protected override void OnActivated()
    {
        GameManager.Session.OnCurrencyCacheUpdated += Refresh;
        Refresh();
    }

    protected override void OnDeactivated() => GameManager.Session.OnCurrencyCacheUpdated -= Refresh;

    private void Refresh() => Show(Portals.Open.DistinctBy(portal => portal.Letter()?.ID).Sum(Portals.LettersHeld));
}
