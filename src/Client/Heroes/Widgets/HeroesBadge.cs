namespace MORV.Client;

/// <summary>On a button that leads to the heroes: how many of them could be raised or unlocked right now.</summary>
public sealed class HeroesBadge : CountBadge
{
    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnCombatantCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnCurrencyCacheUpdated), Refresh);
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        Refresh();
    }

    private void Refresh() => Show(Session.Combatants.Count(hero => !hero.IsMercenary && hero.CanBeRaised()));
}
