using Platform.Guilds;

namespace MORV.Client;

/// <summary>Asks an officer whether to start the ziggurat with the guild's points. The first time, also explains how it works.</summary>
public sealed class ZigguratUnlockUI : Component
{
    [FromLayout] private readonly Label? m_activityPointsAmtText;

    private Action? m_onUnlockAction;

    private static GuildSettings Settings => Session.GuildSettings;

    /// <param name="onUnlockAction">Called if the guild has enough points.</param>
    public static ZigguratUnlockUI? OpenUI(Action onUnlockAction)
    {
        var screen = UIManager.OpenTracked<ZigguratUnlockUI>(MORVUISettings.Instance.ZigguratUnlockUITID);
        screen?.Initialize(onUnlockAction);
        return screen;
    }

    public void Initialize(Action onUnlockAction)
    {
        m_onUnlockAction = onUnlockAction;
        m_activityPointsAmtText.SetText(Settings.ZigguratUnlockText, MadlibBlock.With("AMT", Settings.ZigguratActivityPointsCost));
        if (SaveDataManager.Instance.ZigguratSkipHowItWorksUI)
            return;
        HowItWorksUI.OpenUI(MORVUISettings.Instance.ZigguratHowItWorksUITID);
        SaveDataManager.Instance.SetSkipZigguratHowItWorksUI(true);
    }

    /// <summary>Reloads the guild first, because the points may have been spent meanwhile.</summary>
    [FromLayout]
    public void OnUnlockClicked()
    {
        var unlock = m_onUnlockAction;
        GuildManager.Instance.GetPlayerGuild((errorCode, guild) =>
        {
            if (errorCode != GuildErrorCode.None || guild?.DeserializePrivateData<MORVPrivateGuildData>() is not { } data)
                MORVGuildManager.ShowError(errorCode, nameof(GuildManager.GetPlayerGuild));
            else if (Settings.ZigguratActivityPointsCost - data.ActivityPoints is > 0 and var missing)
                MessageBox.OK(Settings.InsufficientActivityPoints, madlibs: MadlibBlock.With("AMT", missing));
            else
                unlock?.Invoke();
        });
        CloseUI();
    }

    [FromLayout]
    public void OnCancelClicked() => CloseUI();

    public void CloseUI() => UIManager.CloseUI(this);
}
