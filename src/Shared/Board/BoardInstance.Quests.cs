namespace MORV.Shared;

// The quests of the current story step.
public sealed partial class BoardInstance
{
    private readonly List<BoardQuestGoalInstance> m_quests = [];

    public event Action<BoardQuestGoalInstance>? OnBoardQuestRegistered;

    /// <summary>Raised with the number of side quests in the new step.</summary>
    [PublicAPI] public event Action<int>? OnSubQuestCount;

    /// <summary>All quests, the story quests first.</summary>
    public IReadOnlyList<BoardQuestGoalInstance> Quests => m_quests;

    /// <summary>The step's first story quest. If the step has none, this remains the previous one.</summary>
    public BoardStoryQuestGoalInstance? CurrentGoalInstance { get; private set; }

    public BoardSideQuestGoalInstance? CurrentSideGoalInstance { get; private set; }

    /// <summary>Returns the effect that marks a tile which an open side quest needs; 0 for none.</summary>
    public int GetSideQuestFX(TileInstance tile) =>
        m_quests.Where(goal => !goal.IsCompleted)
            .Select(goal => goal.Quest)
            .OfType<BoardSideQuest>()
            .Where(quest => quest.m_progressCounter?.TileTypeMatches(tile.DescriptorTIDs) == true)
            .Select(GameSession.BoardSettings.GetTileFXForSideQuest)
            .FirstOrDefault(effectTID => effectTID != 0);

    private void RegisterQuests(BoardStoryStep step)
    {
        var storyGoals = step.QuestList.Index()
            .Where(story => story.Item is not null)
            .Select(story => new BoardStoryQuestGoalInstance(story.Item, BoardTemplateTID, CurrentStoryStepIndex, story.Index)).ToList();
        var sideGoals = step.GetSideQuests(CreateParticipant())
            .Select(side => new BoardSideQuestGoalInstance(side.Quest, BoardTemplateTID, CurrentStoryStepIndex, side.ID)).ToList();

        CurrentGoalInstance = storyGoals.FirstOrDefault() ?? CurrentGoalInstance;
        CurrentSideGoalInstance = sideGoals.FirstOrDefault() ?? CurrentSideGoalInstance;
        m_quests.Clear();
        m_quests.AddRange([.. storyGoals, .. sideGoals]);

        foreach (var goal in m_quests)
        {
            if (!m_simulated)
                goal.Register(GameSession.GoalSystem);
            OnBoardQuestRegistered?.Invoke(goal);
        }

        OnSubQuestCount?.Invoke(sideGoals.Count);
    }
}
