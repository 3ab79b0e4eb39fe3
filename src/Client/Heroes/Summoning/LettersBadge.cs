namespace MORV.Client;

/// <summary>On the button that leads to the portals: how many letters wait to be written.</summary>
public sealed class LettersBadge : CountBadge
{
    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        Refresh();
    }

    private void Refresh() => Show(Portals.Open.DistinctBy(portal => portal.Letter()?.ID).Sum(Portals.LettersHeld));
}
