namespace MORV.Client;

/// <summary>Opens the screens of the guild's events, and knows the state of the ziggurat.</summary>
[StartsWithGame(StartOrder.Guilds)]
public sealed class GuildEvents : Singleton<GuildEvents>, IGuildEvents
{
    public event Action? OnZigguratActivityUpdated;

    public bool IsZigguratActive => Data is { IsActive: true };
    public bool HasZiggurat => Data?.m_activityData is not null;

    private static CollectedZigguratActivityData? Data => MORVGuildManager.Instance.ZigguratActivityData;

    public void OpenZiggurat() => ZigguratUI.OpenUI();

    public void OpenZigguratRecap() => ZigguratRecapUI.OpenUI();

    public void OpenZigguratUnlock(Action unlock) => ZigguratUnlockUI.OpenUI(unlock);

    public void StartZiggurat(Action onStarted) => MORVGuildManager.Instance.StartZigguratActivity(answer =>
    {
        if (answer is { Status: PlayerDataResponseStatus.None })
            onStarted();
        else
            ServiceManager.ShowErrorMessage(
                answer?.Status ?? PlayerDataResponseStatus.ServerResponseNull, nameof(MORVGuildManager.StartZigguratActivity), null);
    });

    public void OpenGuildBoss() => GuildBossUI.OpenUI();

    public IReadOnlyList<string> GetOtherAttackingPlayers(string encounterGUID) =>
    [
        .. (Data?.GetAllAttackingPlayers(encounterGUID) ?? []).Select(player => player.PlayerID)
            .Where(playerID => playerID != MORVUserManager.LocalPlayerHandleID),
    ];

    public string GetPlayerWhoKilledEncounter(string encounterGUID) => Data?.GetPlayerWhoKilledEncounter(encounterGUID)?.PlayerID ?? "";

    protected override void OnCreateInstance()
    {
        base.OnCreateInstance();
        MORVGuildManager.OnZigguratActivityUpdated += () => OnZigguratActivityUpdated?.Invoke();
    }
}
