namespace Platform.Mailbox;

/// <summary>
/// The subjects by which the game identifies its own messages. The texts that players see are in the settings of the respective feature.
/// </summary>
public static class MessageSubjects
{
    public const string ZIGGURAT_START = "ZigguratStart";
    public const string ZIGGURAT_STAGE_COMPLETE = "ZigguratStageComplete";
    public const string ZIGGURAT_COMPLETE = "ZigguratComplete";
    public const string ZIGGURAT_HIGHEST_DAMAGE = "ZigguratHighestDamage";
    public const string GUILD_CHEST = "GUILD_CHEST";
    public const string GUILD_BOSS_WON = "GuildBossFightWinner";
}
