namespace MORV.Client;

/// <summary>Tells the player which level the guild needs for what they wanted to buy.</summary>
public sealed class NotEnoughGuildLevelUI : Component
{
    [FromLayout] private readonly GuildBannerIconEntry? m_guildBanner;
    [FromLayout] private readonly Label m_text = null!;

    /// <param name="reqLevel">Counted from 0.</param>
    public static NotEnoughGuildLevelUI? OpenUI(int reqLevel)
    {
        var screen = UIManager.OpenTracked<NotEnoughGuildLevelUI>(MORVUISettings.Instance.NotEnoughGuildLevelUITID);
        screen?.Initialize(reqLevel);
        return screen;
    }

    public void Initialize(int reqLevel)
    {
        m_guildBanner?.ApplyFromLocal();
        m_text.SetMadlibArgs("AMT", reqLevel + 1);
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
