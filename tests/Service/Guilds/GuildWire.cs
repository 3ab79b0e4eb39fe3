using Newtonsoft.Json.Linq;
using Platform.Guilds;

namespace MORV.Tests;

/// <summary>A player who uses the guild service, with enough progress to join a guild.</summary>
public sealed class GuildWire
{
    private readonly ServiceRig m_rig;

    public GuildWire(ServiceRig rig, WirePlayer? player = null)
    {
        m_rig = rig;
        Player = player ?? rig.NewPlayer();
        rig.Arrange(Player, call =>
        {
            call.Session.FinishBoard("the-kiln-hills");
            call.Changes.Give(AccountingHelpers.GOLD_CURRENCY, 20_000);
            call.Changes.Give("ZL-MORV2-BASIC-1", 1_000);
        });
    }

    public WirePlayer Player { get; }
    public string ID => Player.PlayerID;
    public string Name => m_rig.Query(tables => tables.Find<HandleRow>(ID).Name);
    public string GuildID => Guild?.GuildID ?? "";

    /// <summary>Null if the player is in no guild.</summary>
    public GuildInfo? Guild => Find("getPlayerGuild");

    public GuildMemberRole? Role => Members(GuildID).Find(member => member.PlayerID == ID)?.Role;

    public JObject Ask(string method, params (string, string)[] fields) =>
        Player.Rest(GUILD_SERVICE, method, [.. fields, ("includePublicData", "true"), ("includePrivateData", "true")]);

    public GuildInfo? Find(string method, params (string, string)[] fields) =>
        Ask(method, fields) is var answer && answer.ContainsKey("guildId") ? SerializerBridge.FromToken<GuildInfo>(answer) : null;

    public List<GuildInfo> List(string method, params (string, string)[] fields) => SerializerBridge.FromToken<List<GuildInfo>>(Ask(method, fields)["guilds"]!)!;

    /// <summary>Sends a call, and fails unless it ends with this code.</summary>
    public T Do<T>(string call, object? request, GuildErrorCode expected = GuildErrorCode.None) where T : GuildBaseResponse
    {
        var answer = Player.Ask<T>(GUILD_API, call, request);
        Assert.Equal((expected, m_rig.Clock.UtcNow.ToUnixMS()), (answer.ErrorCode, answer.ServerTime));
        Player.AssertInStep();
        return answer;
    }

    /// <inheritdoc cref="Do{T}"/>
    public void Do(string call, object? request, GuildErrorCode expected = GuildErrorCode.None) => Do<GuildBaseResponse>(call, request, expected);

    public void Create(string name = "Left Gloves", GuildRecruitmentStatus recruiting = default, GuildErrorCode expected = default, string? banner = null) =>
        Do("CreateGuild", new CreateGuildRequest
        {
            Name = name,
            Description = name,
            BannerImage = banner ?? (string)Ask("getAvailableBannerImages")["result"]![0]!["bannerImageKey"]!,
            MotD = "Mind the step",
            Recruiting = recruiting,
            PrivateData = """{"m_activityPoints":99}""",
        }, expected);

    public void Join(string guildID, GuildErrorCode expected = default) => Do("RequestMembership", new RequestMembershipRequest(guildID, ID) { Notices = GuildNotices.All }, expected);

    public void SetRole(GuildWire target, GuildMemberRole role, GuildErrorCode expected = default) =>
        Do("SetGuildMemberRole", new SetGuildMemberRoleRequest(ID, target.ID, GuildID, role), expected);

    /// <summary>Fills all remaining places in the player's guild with strangers.</summary>
    public void FillGuild() => m_rig.Arrange(Player, call =>
    {
        var guild = call.Transaction.Guilds.Of(ID)!;
        var rules = new GuildRules(call.Transaction, call.UtcNow);
        for (var number = 0; !guild.IsFull; number++)
            rules.Enter(guild, $"member {number}");
    });

    /// <summary>Starts a goal, which may not be among those that were drawn for the day.</summary>
    /// <returns>A function that returns the player's progress in it.</returns>
    public Func<int> BeginGoal(string name)
    {
        var goal = new MORVGoalInstance(TestContent.Loader.Require<MORVGoalTemplate>(TestContent.Id(name)), GoalSettings.GoalType.Guild);
        m_rig.Arrange(Player, call =>
        {
            if (call.Session.GoalSaveData.GetGoalSaveDataByID(goal.ID) is null)
                call.Changes.Apply(new GoalModification_Register { GoalID = goal.ID, SaveData = new GoalSaveDataV2(goal.ID, goal.Type, 0) });
        });
        Player.Load();
        return () => Player.Session.GoalSystem.FindFirstGoalForID(goal.ID)!.Progress;
    }

    public List<GuildMemberInfo> Members(string guildID) => guildID.Length == 0
        ? []
        : Do<GetGuildMembersResponse>("GetGuildMembers", new GetGuildMembersRequest(guildID, default)).Members;
}
