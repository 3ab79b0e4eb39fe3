namespace MORV.Client;

/// <summary>Who is playing: the hero on their token, their level, and how far it is to the next.</summary>
public sealed class PlayerPanel : Component
{
    private readonly Image m_avatar = null!;
    private readonly Meter m_xp = null!;
    private readonly Label m_level = null!;

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var session = GameManager.Session;
        var (progress, levels) = (session.UserSaveData.PlayerProgression, session.GameSettings.GetPlayerProgression(session.Loader));
        var from = levels?.GetCostByIndex(progress.Level)?.m_xpRequired ?? 0;
        var to = levels?.GetCostByIndex(progress.Level + 1)?.m_xpRequired;
        var hero = session.Loader.LoadAsset<CombatantTemplate>(session.UserSaveData.OverrideModelCombatantTID);
        m_xp.AnimateTo(to > from ? (float)(progress.XP - from) / (to.Value - from) : 1);
        m_level.SetNumber(progress.LevelDisplay);
        m_avatar.ApplySprite(hero?.Appearance?.SpriteTID ?? 0);
    }
}
