namespace MORV.Client;

public sealed partial class MORVUISettings
{
    // The lists of dungeons, one for each kind except the strongholds, which have a map instead.
    [TemplateIDField] public int m_rotatingDungeonsUITID;
    [TemplateIDField] public int m_heroArenaUITID;
    [TemplateIDField] public int m_bossBattleUITID;

    // The levels of one dungeon.
    [TemplateIDField] public int m_rotatingDungeonsDifficultyListUITID;
    [TemplateIDField] public int m_armoryDifficultyListUITID;
    [TemplateIDField] public int m_heroArenaDifficultyListUITID;
    [TemplateIDField] public int m_bossBattleDifficultyListUITID;
    [TemplateIDField] public int m_factionStrongholdsDifficultyListUITID;

    [TemplateIDField] public int m_runeSetInfoUITID;
}
