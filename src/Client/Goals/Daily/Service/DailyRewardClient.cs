using System.Globalization;
using System.Runtime.Serialization;
using MORV.Client;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Platform.DailyRewards;

/// <summary>Asks the platform's order service about daily rewards. Nothing is cached.</summary>
[PublicAPI]
public sealed class DailyRewardClient
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DailyRewardClient));
    private static DailyRewardClient? sm_instance;

    private string m_serverBaseURL = "";

    static DailyRewardClient() => AppStatics.OnReset(() => sm_instance = null);

    public delegate void HasDailyRewardCallback(bool success, bool hasReward, int activeDay, int totalNumberOfDays);

    public delegate void GetRewardsCallback(bool success, RewardResults? results);

    public delegate void GetRewardScheduleCallback(bool success, Schedule? schedule);

    public delegate void ConsumeDailyRewardCallback(bool success);

    public static DailyRewardClient Instance() => sm_instance ??= new();

    /// <summary>Cancels all pending requests. Their callbacks are never called.</summary>
    public void Initialize()
    {
        Runnable.Stop(nameof(DailyRewardClient));
        m_serverBaseURL = ClientConfig.Instance.GetQuorvaneURL(ORDER_SERVICE);
    }

    public void HasDailyReward(HasDailyRewardCallback callback) => Runnable.Run(HasDailyRewardWeb(callback), nameof(DailyRewardClient));

    public void GetDailyRewards(GetRewardsCallback callback, bool allowDuplicates, int consumableRewardItems, bool sendToMailbox) =>
        Runnable.Run(GetDailyRewardsWeb(callback, allowDuplicates, consumableRewardItems, sendToMailbox), nameof(DailyRewardClient));

    public void GetDailyRewardSchedule(GetRewardScheduleCallback? callback) =>
        Runnable.Run(GetDailyRewardScheduleWeb(callback), nameof(DailyRewardClient));

    public IEnumerator HasDailyRewardWeb(HasDailyRewardCallback callback)
    {
        using var request = Post("hasDailyReward");
        while (!request.IsDone)
            yield return null;
        if (Read(request) is { } answer)
            callback(true, answer.Number("result") != 0, (int)answer.Number("activeDay"), (int)answer.Number("totalNumberOfDays"));
        else
            callback(success: false, hasReward: false, activeDay: 0, totalNumberOfDays: 0);
    }

    public IEnumerator GetDailyRewardsWeb(GetRewardsCallback callback, bool allowDuplicates, int consumableRewardItems, bool sendToMailbox)
    {
        using var request = Post("getDailyRewards", ("allowDuplicateItems", allowDuplicates ? "true" : "false"),
            ("consumableRewardItems", consumableRewardItems.ToString(CultureInfo.InvariantCulture)),
            ("mailboxDelivery", sendToMailbox ? "true" : "false"));
        while (!request.IsDone)
            yield return null;
        var results = Read(request) is not { } answer ? null : new RewardResults
        {
            chosenRewards = ReadRewards(answer["chosen"]),
            notChosenRewards = ReadRewards(answer["notChosen"]),
            rewardKey = answer.Text("rewardKey"),
            activeDay = (int)answer.Number("activeDay"),
            totalNumberOfDays = (int)answer.Number("totalNumberOfDays"),
        };
        callback(results is not null, results);
    }

    public IEnumerator GetDailyRewardScheduleWeb(GetRewardScheduleCallback? callback)
    {
        using var request = Post("getDailyRewardSchedule");
        while (!request.IsDone)
            yield return null;
        Schedule? schedule = null;
        try
        {
            schedule = Read(request) is { } answer ? PlainJson.Read<Schedule>(answer) : null;
        }
        catch (JsonException fault)
        {
            sm_log.Warning("The schedule can't be read", fault);
        }
        callback?.Invoke(schedule is not null, schedule);
    }

    private WWWManager.Request Post(string method, params (string, string)[] fields) => WWWManager.RequestContentsWithTransaction(
        m_serverBaseURL + method, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));

    /// <returns>Null if there was no answer, or the service refused. An answer without a status counts as a success.</returns>
    private static JObject? Read(WWWManager.Request request) =>
        request.Status == WWWManager.Status.Success && request.Json is { } answer && answer.Number("status") == RestStatus.OK ? answer : null;

    /// <summary>Leaves out malformed entries.</summary>
    private static List<DailyReward> ReadRewards(JToken? entries) =>
    [
        .. (entries as JArray ?? []).OfType<JObject>().SelectMany(entry => entry["items"] as JArray ?? [])
            .Select(DailyReward.CreateRewardFromJson).OfType<DailyReward>(),
    ];

    // The names are those used in the service's answers.
    public sealed class RewardResults
    {
        public string rewardKey = "";
        public List<DailyReward> chosenRewards = [];
        public List<DailyReward> notChosenRewards = [];
        public int activeDay, totalNumberOfDays;
    }

    [PublicAPI]
    public sealed class Schedule
    {
        public bool hasReward;
        public int activeDay;
        public long millisecondsToNext;

        /// <summary>By day.</summary>
        public Dictionary<int, Ladder> ladder = [];
    }

    public sealed class Ladder
    {
        public List<DailyReward> availableRewards = [];
        public List<DailyReward> issuedRewards = [];
    }
}

/// <summary>An amount of one product.</summary>
public sealed class DailyReward
{
    [JsonProperty("templateId", NullValueHandling = NullValueHandling.Ignore)] public string TemplateId { get; private set; } = "";

    [JsonProperty("quantity")] public int Quantity { get; private set; }

    /// <summary>Null if the game doesn't know the product.</summary>
    [JsonIgnore] public ItemCreator? Creator { get; private set; }

    /// <returns>Null if it can't be read.</returns>
    public static DailyReward? CreateRewardFromJson(JToken json)
    {
        try
        {
            return PlainJson.Read<DailyReward>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    [OnDeserialized]
    private void FindCreator(StreamingContext context) => Creator = GameManager.Session.ItemFactory.GetCreator(TemplateId);
}
