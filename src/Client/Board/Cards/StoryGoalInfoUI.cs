using Platform.Goals;

namespace MORV.Client;

/// <summary>Shows a quest of the board: when it's given, while it's active, and when it's completed. There is a layout for each.</summary>
public sealed class StoryGoalInfoUI : BoardStepUI
{
    [FromLayout] private readonly StoryGoalInfoUIEntry m_goalInfo = null!;

    /// <summary>For a new quest, names the side quest that will end with it. For a completed one, names the one that has ended unfinished.</summary>
    [FromLayout] private readonly Label? m_sideQuestText;

    private InfoType m_type;

    public enum InfoType { Accept, Complete, InProgress }

    public BoardQuestGoalInstance? Goal { get; private set; }

    public GoalInstance? ActiveGoal => Goal?.GetActiveGoal();

    [PublicAPI] public bool ActiveGoalComplete => ActiveGoal is { IsCompleted: true };

    public static StoryGoalInfoUI? OpenUI(BoardGameInstance game, BoardQuestGoalInstance goal, InfoType type, Action? onClose = null)
    {
        var settings = MORVUISettings.Instance;
        var screen = Open<StoryGoalInfoUI>(type switch
        {
            InfoType.Accept => settings.StoryGoalAcceptUITID,
            InfoType.Complete => settings.StoryGoalCompleteUITID,
            InfoType.InProgress => settings.StoryGoalInProgresUITID,
            _ => tid.NULL,
        }, game, onClose);
        screen?.Initialize(goal, type, onClose);
        return screen;
    }

    /// <summary>Shows another quest on the open screen.</summary>
    /// <param name="onClose">Called once when the screen closes.</param>
    public void Initialize(BoardQuestGoalInstance goal, InfoType type, Action? onClose)
    {
        OnClose = onClose;
        Goal = goal;
        Refresh(type);
    }

    public void Refresh(InfoType type)
    {
        if (Goal is not { } goal)
            return;
        m_type = type;
        RefreshGoalText();

        var side = type == InfoType.Complete ? FindCutShort(goal) : FindSideQuest(goal);
        m_sideQuestText?.Owner.IsActive = side is not null;
        m_sideQuestText?.SetText(
            type == InfoType.Complete ? "TABLE_SIDE_QUEST_ENDED" : "TABLE_SIDE_QUEST_ENDS", MadlibBlock.With("NAME", side?.Title));

        // The player may just have received more than the quest promised, and loot boxes have already been opened.
        var promised = QuestRewards.Of(goal, Game);
        List<DisplayInfo> granted = type == InfoType.Complete ? [.. PlayerDataManager.Instance.BoardGoalCompleteInfos] : [];
        var rewards = granted.Count > 0 ? granted : promised;
        m_goalInfo.SetRewards(rewards);
        if (granted.Count > 0)
        {
            PlayerDataManager.Instance.ClearBoardGoalCompleteInfos();
            if (RewardsHelper.FindBox(promised) is { } box)
                m_goalInfo.NameOpenedBox(box);
        }
        RewardsHelper.CheckForStorageHowItWorks(rewards);
        if (type == InfoType.Complete)
            AudioManager.PlaySound("goal");
    }

    /// <summary>Updates the quest itself, but neither its rewards nor the line about the side quest.</summary>
    public void RefreshGoalText()
    {
        if (Goal is { } goal)
            m_goalInfo.DisplayGoal(goal, Game, isDone: m_type == InfoType.Complete || (m_type == InfoType.InProgress && goal.IsCompleted));
    }

    public void CloseUI() => UIManager.CloseUI(this);

    [FromLayout]
    public void OnCloseUI() => CloseUI();

    /// <summary>Returns the side quest of the goal's step, from the template: between two steps the new one isn't active yet.</summary>
    private BoardSideQuest? FindSideQuest(BoardQuestGoalInstance goal) =>
        Game.CurrentBoardInstance.Template.GetStoryStep(goal.StoryStepIndex)?.GetSideQuests(GetBoardEvent()).FirstOrDefault().Quest;

    /// <summary>Returns the side quest that has ended unfinished, because its story quest was completed.</summary>
    private BoardQuest? FindCutShort(BoardQuestGoalInstance goal) => goal is BoardStoryQuestGoalInstance
        ? Game.CurrentBoardInstance.Quests.FirstOrDefault(
            other => other is BoardSideQuestGoalInstance { IsCompleted: false } && other.StoryStepIndex == goal.StoryStepIndex)?.Quest
        : null;
}
