using Newtonsoft.Json.Linq;

namespace MORV.Shared;

// The details that most events carry: how far the player has got in the game.
public sealed partial class AnalyticsReporting
{
    public static JObject GameDetails(GameSession? session) => new MORVGameDetails(session).ToGameDetails();

    [PublicAPI]
    public static JObject DailyRewardGameDetails(GameSession? session, int scheduleSetTID, int scheduleIndex, int day) =>
        new MORVDailyRewardGameDetails(session, scheduleSetTID, scheduleIndex, day).ToGameDetails();

    /// <summary>Only members with an attribute are sent.</summary>
    [JsonObject(MemberSerialization.OptIn)]
    public abstract class Details
    {
        public JObject ToGameDetails() => JObject.FromObject(this);
    }

    /// <param name="session">If null, the numbers are 0.</param>
    public class MORVGameDetails(GameSession? session) : Details
    {
        [JsonProperty("board")] private readonly int m_currentBoardTID = session?.CurrentCampaignBoard ?? 0;

        /// <summary>-1 if the board has never been entered.</summary>
        [JsonProperty("step")] private readonly int m_currentStoryBeat =
            session is null ? 0 : session.GetBoardState(session.CurrentCampaignBoard)?.StoryStepIndex ?? -1;

        [JsonProperty("p_lvl")] private readonly int m_playerLevel = session?.UserSaveData.PlayerProgression.Level ?? 0;
        [JsonProperty("p_xp")] private readonly int m_playerXP = session?.UserSaveData.PlayerProgression.XP ?? 0;
        [JsonProperty("src")] private string Source => "GC";
        [JsonProperty("g_id")] private readonly string? m_guildId = session?.Identity.GuildID is { Length: > 0 } guild ? guild : null;
    }

    public sealed class MORVDailyRewardGameDetails(GameSession? session, int scheduleSetTID, int scheduleIndex, int day) : MORVGameDetails(session)
    {
        [JsonProperty("sch_set")] private readonly int m_scheduleSetTID = scheduleSetTID;
        [JsonProperty("sch_idx")] private readonly int m_scheduleIndex = scheduleIndex;
        [JsonProperty("day")] private readonly int m_day = day;
    }

    public sealed class MORVLevelUpGameDetails(GameSession? session, int startingLevel, int endingLevel) : MORVGameDetails(session)
    {
        [JsonProperty("beg_lvl")] private readonly int m_startingLevel = startingLevel;
        [JsonProperty("end_lvl")] private readonly int m_endingLevel = endingLevel;
    }

    public sealed class MORVTalentGameDetails(GameSession? session, int talentTID) : MORVGameDetails(session)
    {
        [JsonProperty("talentTID")] private readonly int m_talentTID = talentTID;
    }

    public sealed class TileWalkDetails(IReadOnlyList<TileWalker.WalkStep> walkSteps) : Details
    {
        [JsonProperty("m_walkSteps")] private readonly IReadOnlyList<TileWalker.WalkStep> m_walkSteps = walkSteps;
    }

    /// <param name="slots">One text per slot, or null if there are none.</param>
    public sealed class ShopSlotDetails(IReadOnlyList<string>? slots) : Details
    {
        [JsonProperty("m_slots")] private readonly IReadOnlyList<string> m_slots = slots ?? [];
    }
}
