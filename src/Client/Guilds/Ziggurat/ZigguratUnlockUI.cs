using Platform.Guilds;

namespace MORV.Client;

/// <summary>Asks an officer whether to start the ziggurat with the guild's points. The first time, also explains how it works.</summary>
public sealed class ZigguratUnlockUI : Component
{
    private readonly Label? m_activityPointsAmtText;

    private Action? m_onUnlockAction;

    private static GuildSettings Settings => Session.GuildSettings;

    /// <param name="onUnlockAction">Called if the guild has enough points.</param>
    /// <returns>Null if the guild doesn't have enough points. The player is then told how many are missing.</returns>
    public static ZigguratUnlockUI? OpenUI(Action onUnlockAction)
    {
        if (MORVGuildManager.Instance.LocalPrivateGuildData is { } data && !HasPoints(data))
            return null;
        var screen = UIManager.OpenTracked<ZigguratUnlockUI>(MORVUISettings.Instance.m_zigguratUnlockUITID);
        screen?.Initialize(onUnlockAction);
        return screen;
    }

    public void Initialize(Action onUnlockAction)
    {
        m_onUnlockAction = onUnlockAction;
        m_activityPointsAmtText.SetText(Settings.m_zigguratUnlockText, MadlibBlock.With("AMT", Settings.m_zigguratActivityPointsCost));
        if (SaveDataManager.Instance.ZigguratSkipHowItWorksUI)
            return;
        HowItWorksUI.OpenUI(MORVUISettings.Instance.m_zigguratHowItWorksUITID);
        SaveDataManager.Instance.SetSkipZigguratHowItWorksUI(true);
    }

    private static bool HasPoints(MORVPrivateGuildData data)
    {
        var missing = Settings.m_zigguratActivityPointsCost - data.m_activityPoints;
        if (missing > 0)
            MORVGuildManager.ShowWhyNoZiggurat(Settings.m_InsufficientActivityPointsText, MadlibBlock.With("AMT", missing));
        return missing <= 0;
    }

    /// <summary>Reloads the guild first, because the points may have been spent meanwhile.</summary>
    private void OnUnlockClicked()
    {
        var unlock = m_onUnlockAction;
        GuildManager.Instance.GetPlayerGuild((errorCode, guild) =>
        {
            if (errorCode != GuildErrorCode.None || guild?.DeserializePrivateData<MORVPrivateGuildData>() is not { } data)
                MORVGuildManager.ShowError(errorCode, nameof(GuildManager.GetPlayerGuild));
            else if (HasPoints(data))
                unlock?.Invoke();
        });
        CloseUI();
    }

    private void OnCancelClicked() => CloseUI();

    private void CloseUI() => UIManager.CloseUI(this);
}
