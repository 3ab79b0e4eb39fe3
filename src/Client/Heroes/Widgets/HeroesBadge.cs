namespace MORV.Client;

/// <summary>On a button that leads to the heroes: how many of them could be raised or unlocked right now.</summary>
public sealed class HeroesBadge : Component
{
    private readonly SceneObject m_badge = null!;
    private readonly Label m_count = null!;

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

    private void Refresh()
    {
        int count = Session.Combatants.Count(hero => !hero.IsMercenary && hero.CanBeRaised());
        m_badge.IsActive = count > 0;
        m_count.SetNumber(count);
    }
}
