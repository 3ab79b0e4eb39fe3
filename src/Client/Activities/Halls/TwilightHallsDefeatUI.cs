namespace MORV.Client;

/// <summary>The screen after a session that ended before the boss was beaten, with the rewards that the player gets nevertheless.</summary>
public sealed class TwilightHallsDefeatUI : Component
{
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly SceneObject m_rewardsAnchor = null!;

    private MORVActivityInstance? m_activity;
    private TwilightHallsActivityTemplate? m_template;
    private TwilightHallsActivityTemplate.DifficultyLevel? m_difficulty;
    private Action? m_onCloseCallback;

    public void Initialize(TwilightHallsActivityTemplate? template, Action? onCloseCallback, IReadOnlyCollection<DisplayInfo> rewards)
    {
        m_template = template;
        m_onCloseCallback = onCloseCallback;
        m_activity = MORVActivityManager.Instance.GetActivity<MORVActivityInstance>(template?.TID ?? tid.NULL);
        m_difficulty = template?.GetDifficultyLevel(Session.ActivitySaveData.CurrentTwilightHallsDifficulty);
        m_rewardsAnchor.IsActive = rewards.Count > 0;
        m_rewards.Initialize(rewards, nameof(TwilightHallsDefeatUI));
    }

    public void CloseUI()
    {
        var onClose = m_onCloseCallback;
        m_onCloseCallback = null;
        onClose?.Invoke();
        UIManager.CloseUI(this);
    }

    [FromLayout]
    public void OnContinueClicked()
    {
        if (m_activity is null)
            CloseUI();
        else if (!Session.ActivitySaveData.TwilightHallsSessionActive)
            OnSessionClosed();
        else
            new TwilightHallsOnScreen(m_template!).EndTwilightHallsSession(OnSessionClosed);
    }

    /// <summary>Goes to the hub if the halls are still the game mode, and closes the screen. Its callback may then lead elsewhere.</summary>
    public void OnSessionClosed()
    {
        if (m_difficulty is not null && m_template is not null && Session.CurrentGameMode == m_template)
            GameManager.Instance.SetNextPhase(new HomePhase());
        CloseUI();
    }
}
