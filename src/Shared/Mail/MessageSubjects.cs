namespace Platform.Mailbox;

/// <summary>The subjects by which areas name their letters. The words that the player reads stand in the area's settings.</summary>
public static class MessageSubjects
{
    public const string ZIGGURAT_START = "ZigguratStart";
    public const string ZIGGURAT_STAGE_COMPLETE = "ZigguratStageComplete";
    public const string ZIGGURAT_COMPLETE = "ZigguratComplete";
    public const string ZIGGURAT_HIGHEST_DAMAGE = "ZigguratHighestDamage";
    public const string GUILD_CHEST = "GUILD_CHEST";
    public const string GUILD_BOSS_WON = "GuildBossFightWinner";
}
