namespace MORV.Shared;

/// <summary>An event during which some groups of dungeons have more daily attempts.</summary>
[CreateETLObjectType("extradungeonattemptsactivity")]
public sealed class ExtraDungeonAttemptsActivityTemplate : MORVActivityTemplate
{
    [ReorderableListField] public List<DungeonExtraAttemptInfo> m_dungeonExtraAttempts = [];

    public int GetExtraAttemptsForGroupID(int groupID) =>
        m_dungeonExtraAttempts.Find(info => info.GroupID == groupID)?.ExtraAttempts ?? 0;
}

/// <summary>An event during which the hero arena has more daily attempts.</summary>
[CreateETLObjectType("extraheroarenaattemptsactivity")]
public sealed class ExtraHeroArenaAttemptsActivityTemplate : MORVActivityTemplate
{
    private readonly int m_extraAttempts;

    public int ExtraAttempts => m_extraAttempts;
}

/// <summary>An event during which the boss battle has more daily attempts.</summary>
[CreateETLObjectType("extrabossbattleattemptsactivity")]
public sealed class ExtraBossBattleAttemptsActivityTemplate : MORVActivityTemplate
{
    private readonly int m_extraAttempts;

    public int ExtraAttempts => m_extraAttempts;
}
