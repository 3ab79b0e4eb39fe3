namespace MORV.Client;

public sealed partial class MORVUISettings
{
    // The lists of dungeons, one for each kind except the strongholds, which have a map instead.
    [TemplateIDField] private readonly int m_rotatingDungeonsUITID;
    [TemplateIDField] private readonly int m_heroArenaUITID;
    [TemplateIDField] private readonly int m_bossBattleUITID;

    // The levels of one dungeon.
    [TemplateIDField] private readonly int m_rotatingDungeonsDifficultyListUITID;
    [TemplateIDField] private readonly int m_armoryDifficultyListUITID;
    [TemplateIDField] private readonly int m_heroArenaDifficultyListUITID;
    [TemplateIDField] private readonly int m_bossBattleDifficultyListUITID;
    [TemplateIDField] private readonly int m_factionStrongholdsDifficultyListUITID;

    [TemplateIDField] private readonly int m_runeSetInfoUITID;

    public int RotatingDungeonsUITID => m_rotatingDungeonsUITID;
    public int HeroArenaUITID => m_heroArenaUITID;
    public int BossBattleUITID => m_bossBattleUITID;
    public int RotatingDungeonsDifficultyListUITID => m_rotatingDungeonsDifficultyListUITID;
    public int ArmoryDifficultyListUITID => m_armoryDifficultyListUITID;
    public int HeroArenaDifficultyListUITID => m_heroArenaDifficultyListUITID;
    public int BossBattleDifficultyListUITID => m_bossBattleDifficultyListUITID;
    public int FactionStrongholdsDifficultyListUITID => m_factionStrongholdsDifficultyListUITID;
    public int RuneSetInfoUITID => m_runeSetInfoUITID;
}
