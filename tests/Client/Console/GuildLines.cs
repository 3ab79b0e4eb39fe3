using static Platform.Guilds.GuildMemberRole;

namespace MORV.Tests;

internal sealed class GuildLines : ConsoleLines
{
    private static MORVGuildManager Guilds => MORVGuildManager.Instance;

    private static MORVPrivateGuildData Data => Guilds.LocalPrivateGuildData!;

    /// <summary>FillGuild logs the developer in as other players for a while.</summary>
    public override IReadOnlyList<string> EndTheGame => ["FillGuild"];

    public override void Arrange(GameRig game) => game.EnterAs(MASTER);

    public override IEnumerable<ConsoleLine> Lines(GameRig game)
    {
        var mate = "";
        yield return new("ListAvailableBannerImages", Says: "Retrieved 16 banners:");
        yield return new("SetGuildActivityPoints 120", () => Data.ActivityPoints == 120);
        yield return new("AddGuildActivityPoints 5", () => Data.ActivityPoints == 125);
        yield return new("SetGuildXP 100", () => Data.Progress.m_xp == 100);
        yield return new("AddGuildXP 11", () => Data.Progress.m_xp == 111);
        yield return new("SetGuildLevel 2", () => Data.Progress.m_level == 2);
        yield return new("SetGuildChestPoints 40", () => Data.GuildChestPoints == 40);
        yield return new("AddGuildChestPoints 2", () => Data.GuildChestPoints == 42);
        yield return new("PrintGuildInfo", Says: "ActivityPoints: 125 | MOTD: ");
        yield return new("SearchGuild Odd", Says: "1 results");
        yield return new("ListGuilds 3 50", Says: "Found + 3 guilds!");
        yield return new("EditGuild <default> Hello", Says: "Changed MOTD was finalized: Hello");
        yield return new("ListGuildMembers", Says: "Role: MASTER");
        mate = Guilds.GuildMembers.First(member => member.Role == MEMBER).PlayerID;
        yield return new($"RemoveGuildMember <default> {mate}", Says: "New guild member count: ");
        yield return new($"AddGuildMember OFFICER {mate}", Says: "New guild member count: ");
        yield return new("ListGuildJoinRequests", Says: "join requests: ");
        yield return new("SetSeizeTimeSpans 1 12 0 6");
        yield return new("SetGems 100");
        yield return new("RenameGuild \"The Early Shift\"", () => Guilds.LocalGuildInfo!.Name == "The Early Shift");
        yield return new("SetGuildActivityPoints 10000"); // the price
        yield return new("StartZigguratActivity", () => Guilds.ZigguratActivityData is { IsActive: true });
        yield return new("ZigguratSetStage2Complete");
        yield return new("ZigguratSetComplete", () => Guilds.ZigguratActivityData is { IsActive: false });
        yield return new("DeleteZigguratActivity", () => Guilds.ZigguratActivityData is null);
        yield return new("LeaveGuild", () => Guilds.LocalGuildInfo is null);
        yield return new("SetGuildXP 5", Says: "Player is not in guild and provided guild info was null");
        yield return new("ClearGuildJoinTimer");
        yield return new("CreateGuild \"Night Watch\"", () => Guilds.LocalGuildInfo!.Name == "Night Watch");
        foreach (var refused in (string[])["StartZigguratActivity", "ZigguratSetStage1Complete", "SetZigguratMetaBuff <default>", "RenameGuild \"\""])
        {
            yield return new(refused, UIManager.Instance.IsOpen<MessageBox>);
            UIManager.CloseUI(UIManager.Instance.GetUI<MessageBox>());
        }

        // The guild may have ended since the console has listed it.
        Guilds.CSRSetGuildXP("gone", 5);
        game.RunUntil(UIManager.Instance.IsOpen<MessageBox>);
    }
}
