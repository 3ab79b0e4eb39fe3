using System.Globalization;
using Platform.Goals;

namespace MORV.Shared;

/// <summary>The player's progress in a quest of a board. Its id begins with the board and the story step: "1234_2".</summary>
public abstract class BoardQuestGoalInstance(BoardQuest quest, int boardTID, int storyStepIndex)
    : MORVGoalInstance(quest, quest.GoalType)
{
    protected const string SEPARATOR = "_";
    protected const string SIDEQUEST_SUFFIX = "SIDEQUEST";

    public BoardQuest Quest => quest;
    public int BoardTID => boardTID;
    public int StoryStepIndex => storyStepIndex;

    [PublicAPI]
    public static int GetBoardTIDFromGoalID(string id) => GetNumber(id, 0) ?? 0;

    [PublicAPI]
    public static int GetStoryStepIndexFromGoalID(string id) => GetNumber(id, 1) ?? -1;

    public static bool DoesIDMatchStoryQuestFormat(string id) =>
        Enumerable.Range(0, Math.Clamp(id.Split(SEPARATOR).Length, 2, 3)).All(part => GetNumber(id, part) is not null);

    [PublicAPI]
    public static bool DoesIDMatchSideQuestFormat(string id) =>
        DoesIDMatchStoryQuestFormat(id) && id.Split(SEPARATOR) is [_, _, _, SIDEQUEST_SUFFIX, ..];

    /// <summary>Registers the goal. It replaces the one from the last visit to the board, which kept counting during battles.</summary>
    public virtual void Register(GoalSystemState goals)
    {
        goals.UnregisterGoal(goals.FindFirstGoalForID(ID));
        goals.RegisterGoal(this, trackChanges: true);
    }

    protected override GoalInstance ConstructSubgoal(IGoalAsset asset) =>
        throw new NotSupportedException("Board Quests are not meant to have subgoals!");

    protected static string Join(params int[] numbers) =>
        string.Join(SEPARATOR, numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));

    private static int? GetNumber(string id, int part) =>
        id.Split(SEPARATOR) is { Length: >= 2 } parts && int.TryParse(parts[part], CultureInfo.InvariantCulture, out var number)
            ? number
            : null;
}

public sealed class BoardStoryQuestGoalInstance(BoardStoryQuest quest, int boardTID, int storyStepIndex, int questIndex)
    : BoardQuestGoalInstance(quest, boardTID, storyStepIndex)
{
    public int QuestIndex => questIndex;

    public override string ID => GenerateID(BoardTID, StoryStepIndex, questIndex);

    public static string GenerateID(int boardTID, int storyStepIndex, int questIndex) =>
        questIndex == 0 ? Join(boardTID, storyStepIndex) : Join(boardTID, storyStepIndex, questIndex);
}

public sealed class BoardSideQuestGoalInstance(BoardSideQuest quest, int boardTID, int storyStepIndex, int sideQuestID)
    : BoardQuestGoalInstance(quest, boardTID, storyStepIndex)
{
    // Completed side quests stay registered until their step ends. This keeps them from being shown again after every battle.
    private bool m_wasShown;

    public override string ID => GenerateID(BoardTID, StoryStepIndex, sideQuestID);

    public static string GenerateID(int boardTID, int storyStepIndex, int sideQuestID) =>
        Join(boardTID, storyStepIndex, sideQuestID) + SEPARATOR + SIDEQUEST_SUFFIX;

    public bool ShouldCollect(GameSession session) => !m_wasShown && ((BoardSideQuest)Quest).ShouldCollect(session, this);

    public void OnComplete(GameSession session)
    {
        m_wasShown = true;
        ((BoardSideQuest)Quest).OnComplete(session, this);
    }

    public override void Register(GoalSystemState goals)
    {
        var stillToShow = goals.FindFirstGoalForID(ID) is BoardSideQuestGoalInstance { m_wasShown: false };
        base.Register(goals);
        m_wasShown = Collected && !stillToShow;
    }
}
