namespace MORV.Shared;

/// <summary>While it runs, some groups of dungeons can be entered more often a day.</summary>
[CreateETLObjectType("extradungeonattemptsactivity")]
public sealed class ExtraDungeonAttemptsActivityTemplate : MORVActivityTemplate
{
    [ReorderableListField] public List<DungeonExtraAttemptInfo> m_dungeonExtraAttempts = [];

    public int GetExtraAttemptsForGroupID(int groupID) =>
        m_dungeonExtraAttempts.Find(info => info.GroupID == groupID)?.ExtraAttempts ?? 0;
}

/// <summary>The same for the hero arena.</summary>
[CreateETLObjectType("extraheroarenaattemptsactivity")]
public sealed class ExtraHeroArenaAttemptsActivityTemplate : MORVActivityTemplate
{
    public int m_extraAttempts;

    public int ExtraAttempts => m_extraAttempts;
}

/// <summary>The same for the boss battle.</summary>
[CreateETLObjectType("extrabossbattleattemptsactivity")]
public sealed class ExtraBossBattleAttemptsActivityTemplate : MORVActivityTemplate
{
    public int m_extraAttempts;

    public int ExtraAttempts => m_extraAttempts;
}
