namespace MORV.Client;

/// <summary>On a button that leads to the heroes: how many of them could be raised or unlocked right now.</summary>
public sealed class HeroesBadge : CountBadge
{
    private static GameSession Session => GameManager.Session;

    protected override void OnActivated()
    {
        Session.OnCombatantCacheUpdated += Refresh;
        Session.OnCurrencyCacheUpdated += Refresh;
        Session.OnUserDataUpdated += Refresh;
        Refresh();
    }

    protected override void OnDeactivated()
    {
        Session.OnCombatantCacheUpdated -= Refresh;
        Session.OnCurrencyCacheUpdated -= Refresh;
        Session.OnUserDataUpdated -= Refresh;
    }

    private void Refresh() => Show(Session.Combatants.Count(hero => !hero.IsMercenary && hero.CanBeRaised()));
}
