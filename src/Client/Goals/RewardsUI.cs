namespace MORV.Client;

/// <summary>Shows what the player has just been given, as cards dealt from a chest.</summary>
public sealed class RewardsUI : Component
{
    public enum Type { Treasure, Victory }

    private readonly Label m_title = null!;
    private readonly Label m_description = null!;
    private readonly DisplayInfoListVisual m_displayInfoList = null!;

    /// <summary>One for each <see cref="Type"/>.</summary>
    private readonly List<LocalizationText> m_titles = [];

    private Action? m_onClose;

    /// <returns>Null when there is nothing to show; <paramref name="onClose"/> doesn't run then.</returns>
    public static RewardsUI? OpenUI(IEnumerable<DisplayInfo>? displayInfos, Type type = Type.Treasure, Action? onClose = null)
    {
        List<MORVDisplayInfo> rewards = [.. displayInfos?.OfType<MORVDisplayInfo>() ?? []];
        var screen = rewards.Count > 0 ? UIManager.OpenTracked<RewardsUI>(MORVUISettings.Instance.m_rewardsUITID) : null;
        screen?.Initialize(rewards, type, onClose);
        return screen;
    }

    public void SetTitle(LocalizationText text, MadlibBlock? madlibs = null) => m_title.SetText(text, madlibs);

    public void SetDescription(LocalizationText? text, MadlibBlock? madlibs = null) => m_description.SetText(text, madlibs);

    protected override void OnDeactivated() => m_onClose = null;

    private void Initialize(List<MORVDisplayInfo> rewards, Type type, Action? onClose)
    {
        m_onClose = onClose;
        SetTitle(m_titles[(int)type]);
        SetDescription(null);
        m_displayInfoList.Initialize(RarestInTheMiddle(rewards), "Rewards");
        m_displayInfoList.Owner.Get<CardFan>()!.Deal();
        AudioManager.PlaySound("chest");
    }

    private static List<MORVDisplayInfo> RarestInTheMiddle(List<MORVDisplayInfo> rewards)
    {
        var hand = new List<MORVDisplayInfo>();
        foreach (var reward in rewards.OrderByDescending(reward => reward.Rarity()?.SortPriority ?? int.MinValue))
            hand.Insert(hand.Count % 2 == 0 ? 0 : hand.Count, reward);
        return hand;
    }

    private void OnContinueClicked()
    {
        SKUTravel.StartAllTravel(m_displayInfoList.Owner);
        var onClose = m_onClose;
        m_onClose = null;
        UIManager.CloseUI(this);
        onClose?.Invoke();
    }
}
