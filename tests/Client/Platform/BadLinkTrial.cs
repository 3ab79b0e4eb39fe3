using Platform.Login;
using Platform.Persistence;

namespace MORV.Tests;

/// <summary>Plays somebody who buys broth over a <see cref="BadLink"/>, changes an option now and then, and confirms every message box.</summary>
public sealed class BadLinkTrial : IDisposable
{
    private const double CHANCE = 0.25;
    private const int CALLS_BETWEEN_JAMS = 40, CALLS_BETWEEN_OPTIONS = 25;

    /// <summary>The errors that the transport logs, as it should, when a response is garbled.</summary>
    private static readonly string[] sm_expectedErrors = ["The answer is not a JSON object", "SaveObjectWeb() failed to parse response"];

    private readonly GameRig m_game;

    public BadLinkTrial(int seed)
    {
        Link = new(seed);
        m_game = new(folder => App.Headless(new() { Content = Repository.Content, DataFolder = folder, Web = Link }));
    }

    public BadLink Link { get; }

    /// <summary>How many purchases the player was told had failed.</summary>
    public int Failures { get; private set; }

    private static bool IsBoxOpen => Scene.All<MessageBox>().Count > 0;

    private static bool IsBackAtWork => ServiceManager.Instance.IsIdle && !IsBoxOpen && !LoadingOverlay.IsShown
        && Runnable.TrackedCount(PlayerDataManager.INIT_PLAYER_DATA_CR_NAME) == 0;

    private (int Gems, int Broth) OnService => m_game.Service.Look(LoginIDs.CID, Balances);

    /// <summary>Fails if anything is charged or granted twice, gets lost, or stays blocked.</summary>
    public void Run(int calls)
    {
        m_game.Arrange(Purchase.Afford(calls));
        Link.Chance = CHANCE;
        for (var call = 0; call < calls; call++)
        {
            if (call % CALLS_BETWEEN_OPTIONS == 0)
                SaveDataManager.Instance.FlagMessageAsRead($"letter {call}");

            // Alternates between a short delay, which nobody notices, and one beyond the time-out.
            BuyOnce(jamSeconds: call % CALLS_BETWEEN_JAMS != 1 ? 0 : call / CALLS_BETWEEN_JAMS % 2 == 0 ? 25 : 3);
        }
        PlayUntil(() => IsBackAtWork && !PersistClient.Instance.HasDirtyData() && PersistClient.Instance.CurrentState == default);

        Link.Chance = 0;
        m_game.AssertInStep();
        var read = SaveDataManager.Instance.ReadMessages.ToList();
        m_game.Restart(meanwhile: () => File.Delete(Path.Combine(m_game.Folder, $"{PersistClient.SAVED_OBJECT_LIST_FILE}.json")));
        Assert.Equal(read, SaveDataManager.Instance.ReadMessages);
    }

    public void Dispose()
    {
        using var link = Link;
        m_game.Dispose();
    }

    private static (int Gems, int Broth) Balances(GameSession session) =>
        (session.GetBalance(Purchase.Broth.BuyCost!.ID), Purchase.BrothOf(session));

    private void BuyOnce(float jamSeconds)
    {
        var before = Balances(m_game.Session);
        List<bool> heard = [];
        m_game.App.WaitsForLoads = jamSeconds == 0;
        Link.Jam(() =>
        {
            if (jamSeconds == 0)
                return;
            Buy();
            m_game.App.Run(jamSeconds);
        });
        m_game.App.WaitsForLoads = true;
        if (jamSeconds == 0)
            Buy();
        PlayUntil(() => heard.Count > 0 && IsBackAtWork);

        var bought = (before.Gems - (int)Purchase.Broth.BuyCost!.Amount, before.Broth + Purchase.Broth.BuyRewardAmount);
        (int, int)[] fair = Assert.Single(heard) ? [bought] : [bought, before];
        Assert.Contains(OnService, fair);
        Assert.Equal(OnService, Balances(m_game.Session));
        Failures += heard[0] ? 0 : 1;

        void Buy() => PlayerDataManager.Instance.RequestAndApply<InventoryModifyingResponseMessage>(
            Purchase.API, Purchase.CALL, Purchase.Request(), new AlwaysReloadNetworkErrorHandler(null), _ => heard.Add(true), _ => heard.Add(false));
    }

    private void PlayUntil(Func<bool> done) => m_game.RunUntil(() =>
    {
        foreach (var error in m_game.App.Errors.Where(error => sm_expectedErrors.Any(error.Text.Contains)).ToList())
            m_game.App.Errors.Remove(error);
        if (IsBoxOpen && !UIManager.Instance.IsInTransition)
            UiDriver.Press(Key.Enter);
        return done();
    }, atMost: 120, "the game is back at work");
}
