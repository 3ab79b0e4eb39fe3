namespace MORV.Client;

/// <summary>A quest of the board on its sheet: when it is given, while it runs, and when it is done.</summary>
public sealed class StoryGoalInfoUI : BoardCardUI
{
    public enum InfoType { Accept, Complete, InProgress }

    private readonly Label m_objectiveText = null!;
    private readonly SceneObject m_completeVisual = null!;
    private readonly Label m_rewardsCaption = null!;
    private readonly DisplayInfoListVisual m_displayInfoList = null!;
    private readonly Label m_continueText = null!;

    public static void OpenUI(BoardGameInstance game, BoardQuestGoalInstance goal, InfoType type, Action? onClose = null) =>
        Open<StoryGoalInfoUI>(MORVUISettings.Instance.m_storyGoalInfoUITID, game, onClose)?.Refresh(goal, type);

    private void Refresh(BoardQuestGoalInstance goal, InfoType type)
    {
        var (quest, isDone) = (goal.Quest, type == InfoType.Complete);
        Page.Show(isDone ? "TABLE_QUEST_DONE" : goal is BoardSideQuestGoalInstance ? "TABLE_SIDE_QUEST" : "TABLE_QUEST",
            quest.m_pictureTID != tid.NULL ? quest.m_pictureTID : Game.CurrentBoardInstance.Template.m_appearance?.SpriteTID ?? tid.NULL,
            (isDone ? quest.m_completedTitle : null) ?? goal.Title, isDone ? quest.m_completedDescription : quest.m_acceptDescription);
        m_objectiveText.SetObjective(goal);
        m_completeVisual.IsActive = isDone;
        m_continueText.SetText(
            type switch { InfoType.Accept => "TABLE_ACCEPT", InfoType.Complete => "TABLE_COLLECT", _ => "TABLE_CONTINUE" });

        List<DisplayInfo> rewards = isDone ? [.. PlayerDataManager.Instance.BoardGoalCompleteInfos] : [];
        if (rewards.Count == 0)
            goal.GetRewardDisplayInfo(Game.CreateBoardParticipant(), rewards);
        m_rewardsCaption.Owner.IsActive = rewards.Count > 0;
        m_displayInfoList.Initialize(rewards, "StoryGoalInfo");
        if (isDone)
            AudioManager.PlaySound("goal");
    }

    private void OnContinueClicked() => Collect(m_displayInfoList);
}
