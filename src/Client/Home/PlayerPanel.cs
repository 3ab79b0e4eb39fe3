namespace MORV.Client;

/// <summary>Who is playing: the hero on their token, their level, and how far it is to the next.</summary>
public sealed class PlayerPanel : Component
{
    private readonly Image m_avatar = null!;
    private readonly ProgressionVisual m_xp = null!;
    private readonly Label m_level = null!;

    private static ProgressionSaveData Progress =>
        new() { m_xp = Session.UserSaveData.PlayerProgression.XP, m_level = Session.UserSaveData.PlayerProgression.Level };

    protected override void OnActivated()
    {
        Listen(Session, nameof(Session.OnUserDataUpdated), Refresh);
        m_xp.Initialize(Progress, tid.NULL);
        Refresh();
    }

    private void Refresh()
    {
        var hero = Session.Loader.LoadAsset<CombatantTemplate>(Session.UserSaveData.OverrideModelCombatantTID);
        var progress = Progress;
        if (progress.CompareTo(m_xp.CurrentState) != 0)
            m_xp.AnimateTo(progress);
        m_level.SetNumber(progress.LevelDisplay);
        m_avatar.ApplySprite(hero?.Appearance?.SpriteTID ?? 0);
    }
}
