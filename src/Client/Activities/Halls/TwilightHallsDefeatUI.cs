namespace MORV.Client;

/// <summary>A walk that ended before the boss did: what the player brings home all the same.</summary>
public sealed class TwilightHallsDefeatUI : Component
{
    private readonly DisplayInfoListVisual m_rewards = null!;
    private readonly SceneObject m_rewardsAnchor = null!;

    private MORVActivityInstance? m_activity;
    private TwilightHallsActivityTemplate? m_template;
    private TwilightHallsActivityTemplate.DifficultyLevel? m_difficulty;
    private Action? m_onCloseCallback;

    public void Initialize(TwilightHallsActivityTemplate? template, Action? onCloseCallback, IReadOnlyCollection<DisplayInfo> rewards)
    {
        (m_template, m_onCloseCallback) = (template, onCloseCallback);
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

    private void OnContinueClicked()
    {
        if (m_activity is null)
            CloseUI();
        else if (!Session.ActivitySaveData.TwilightHallsSessionActive)
            OnSessionClosed();
        else
            new TwilightHallsOnScreen(m_template!).EndTwilightHallsSession(OnSessionClosed);
    }

    /// <summary>Home, unless whoever opened the screen knows a better way.</summary>
    private void OnSessionClosed()
    {
        if (m_difficulty is not null && m_template is not null && Session.CurrentGameMode == m_template)
            GameManager.Instance.SetNextPhase(new HomePhase());
        CloseUI();
    }
}
