namespace MORV.Client;

/// <summary>What the map says of a board in every mode: its picture and name, and below them steps, rewards or a note.</summary>
public sealed class MapNodePreview : Component
{
    private readonly FoeWindow m_window = null!;
    private readonly Label m_caption = null!;
    private readonly Label m_name = null!;
    private readonly Label m_story = null!;
    private readonly EntryListElement m_progress = null!;
    private readonly SceneObject m_rewardRoot = null!;
    private readonly Label m_rewardText = null!;
    private readonly DisplayInfoListVisual m_rewardDisplay = null!;
    private readonly SceneObject m_note = null!;
    private readonly Image m_noteIcon = null!;
    private readonly Label m_noteText = null!;
    private readonly int m_stepTID;

    private Action<int>? m_turn;

    /// <summary>All below the name is gone until it is asked for again.</summary>
    public void Show(BoardTemplate board, CombatantTemplate? boss, bool isUnlocked, Action<int> turn)
    {
        m_turn = turn;
        m_window.Show(board, boss, isUnlocked);
        m_name.SetText(board.m_appearance?.Name);
        m_story.SetText(board.m_appearance?.Desc);
        m_progress.Owner.IsActive = m_rewardRoot.IsActive = m_note.IsActive = false;
    }

    public void SetCaption(LocalizationText caption, MadlibBlock values) => m_caption.SetText(caption, values);

    public void ShowSteps(int done, int count)
    {
        m_progress.Owner.IsActive = true;
        for (var step = 0; step < count; step++)
            m_progress.AddEntry<Meter>(m_stepTID)?.SetMeter(step < done ? 1 : 0, 1);
    }

    public void ShowRewards(LocalizationText heading, BoardQuest? quest)
    {
        List<DisplayInfo> rewards = [];
        quest?.GetRewardDisplayInfo(new EventParticipant(GameManager.Session), rewards);
        m_rewardRoot.IsActive = rewards.Count > 0;
        m_rewardText.SetText(heading);
        m_rewardDisplay.Initialize(rewards, nameof(MapNodePreview));
    }

    public void ShowNote(string icon, LocalizationText text, MadlibBlock? values = null)
    {
        (m_note.IsActive, m_noteIcon.Style) = (true, $"icon {icon}");
        m_noteText.SetText(text, values);
    }

    private void OnTurnClicked(int step) => m_turn?.Invoke(step);
}
