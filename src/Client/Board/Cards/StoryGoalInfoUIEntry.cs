namespace MORV.Client;

/// <summary>A quest of the board on a page: its story, its objective and its rewards.</summary>
public sealed class StoryGoalInfoUIEntry : Component
{
    private const string INV_ITEM_UI_MARKER = "StoryGoalInfo";

    /// <summary>How many rewards fit on the page at full size.</summary>
    private const float MOST_AT_FULL_SIZE = 5.1f;

    [FromLayout] private readonly CardPage m_page = null!;
    [FromLayout] private readonly Label m_objectiveText = null!, m_rewardsCaption = null!;
    [FromLayout] private readonly Image m_objectiveIcon = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoList = null!;

    /// <summary>Only shown if the quest is completed.</summary>
    [FromLayout] private readonly List<Image> m_completeVisuals = [];

    /// <summary>Shows everything except the rewards.</summary>
    public void DisplayGoal(BoardQuestGoalInstance goal, BoardGameInstance game, bool isDone)
    {
        var quest = goal.Quest;
        var board = game.CurrentBoardInstance.Template;
        m_page.Show(isDone ? "TABLE_QUEST_DONE" : goal is BoardSideQuestGoalInstance ? "TABLE_SIDE_QUEST"
                : board.StoryStepCount > 1 ? "TABLE_QUEST_STEP" : "TABLE_QUEST",
            quest.m_pictureTID != tid.NULL ? quest.m_pictureTID : board.Appearance?.SpriteTID ?? tid.NULL,
            (isDone ? quest.CompletedTitle : null) ?? goal.Title, isDone ? quest.CompletedDescription : quest.AcceptDescription,
            MadlibBlock.With("STEP", goal.StoryStepIndex + 1).AddArg("MAX", board.StoryStepCount));
        m_objectiveText.SetObjective(goal);
        SetObjectiveIcon(goal.IconTID);
        ShowCompleteVisual(isDone);

        // The caption of a side quest's reward says that the quest ends with the next step of the story.
        m_rewardsCaption.SetText(goal is BoardSideQuestGoalInstance && !isDone ? "TABLE_SIDE_REWARD" : "TABLE_REWARD");
    }

    [PublicAPI]
    public void SetTitle(LocalizationText? text) => m_page.SetTitle(text);

    [PublicAPI]
    public void SetDescription(LocalizationText? text) => m_page.SetDescription(text);

    [PublicAPI]
    public void SetObjectiveText(LocalizationText? text, MadlibBlock? values) => m_objectiveText.SetText(text, values);

    public void SetObjectiveIcon(int iconTID)
    {
        if (iconTID == tid.NULL)
            return;
        m_objectiveIcon.ApplySprite(iconTID);
        m_objectiveIcon.Color = Theme.Color("white");
    }

    public void SetRewards(List<DisplayInfo> rewards)
    {
        m_rewardsCaption.Owner.IsActive = rewards.Count > 0;
        m_displayInfoList.Initialize(rewards, INV_ITEM_UI_MARKER);
        m_displayInfoList.Owner.LocalScale = new(MathF.Min(1, MOST_AT_FULL_SIZE / Math.Max(m_displayInfoList.EntryCount, 1)));
    }

    /// <summary>Changes the caption of the rewards, because some of them come from this loot box.</summary>
    public void NameOpenedBox(MORVDisplayInfo box) => m_rewardsCaption.SetText(
        "TABLE_REWARD_FROM_BOX", MadlibBlock.WithWords("NAME", () => RewardsHelper.NameWithAmount(box.Name?.Text, box.MinAmount)));

    public void ShowCompleteVisual(bool show) => m_completeVisuals.ForEach(visual => visual.Owner.IsActive = show);

    protected override void OnDeactivated() => m_displayInfoList.Clear();
}
