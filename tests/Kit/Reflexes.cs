using Engine;

namespace MORV.Tests;

/// <summary>Chooses what a player who wants to get on would click: the controls that lead forward.</summary>
public static class Reflexes
{
    public const string THROW = "m_rollPanel/m_rollButton";
    public const string AUTO_PLAY = "CombatHUDUI/m_autoPlayButton";
    public const string SPEED = "CombatHUDUI/m_speedButton";

    private const string BACK = "m_back";

    /// <summary>The only <c>m_back</c> that doesn't lead on. It opens the battle's menu.</summary>
    private const string PAUSE = "CombatHUDUI/m_back";

    /// <summary>The way on from a screen is usually its <c>m_back</c>. These controls come first on the screens where it isn't.</summary>
    private static readonly string[] sm_beforeBack =
    [
        "CardInventoryUI/m_useButton",
        "CasinoCardUI/m_diceButton",
        "CharacterSelectionUI/m_fight",
        "CombatantResurrectionUI/m_resurrectButton",
        "DialogueScene/m_skipButton",
        "SkillCheckUI/m_rollButton",
        "StashUI/m_rollButton",
        "SummoningRevealUI/next",
        "TeleportConfirmationUI/m_confirmButton",
    ];

    /// <summary>Controls for screens that have no <c>m_back</c>, or don't have it yet.</summary>
    private static readonly string[] sm_withoutBack =
    [
        "AdventureCardUI/m_choiceButtons",
        "CasinoCardUI/m_exitButton",
        "CombatantResurrectionUI/choose",
        "ResourcesUI/m_closeAnchor",
        "NewsArticleUI/m_closeButton",
        "NewsListUI/m_closeButton",
        "HomeUI/play",
        "TitleUI/m_start",
        "TurnstileArrowsUI/m_arrows",
    ];

    /// <returns>Null if there is nothing to do but watch.</returns>
    public static VisibleElement? Next(IReadOnlyList<VisibleElement> screen) => Ways(screen) is [var first, ..] ? first : null;

    /// <summary>The controls that lead forward equally well: the answers to a question, the arrows at a signpost.</summary>
    public static List<VisibleElement> Ways(IReadOnlyList<VisibleElement> screen)
    {
        List<VisibleElement> Controls(string path) => [.. screen.Where(sight => sight.IsControl && sight.Is(path))];

        // If two screens can be reached, the one that opened last is on top.
        List<VisibleElement> back = [.. Controls(BACK).Where(sight => !sight.Is(PAUSE)).TakeLast(1)];
        IEnumerable<List<VisibleElement>> ways = [.. sm_beforeBack.Select(Controls), back, .. sm_withoutBack.Select(Controls), Controls(THROW)];
        return ways.FirstOrDefault(way => way.Count > 0) ?? [];
    }

    public static VisibleElement? Control(this IEnumerable<VisibleElement> screen, string path) =>
        screen.Where(sight => sight.IsControl && sight.Is(path)).Cast<VisibleElement?>().FirstOrDefault();

    /// <summary>The texts of one screen, from the left to the right.</summary>
    public static List<string> Texts(this IEnumerable<VisibleElement> screen, string name) =>
        [.. screen.Where(sight => !sight.IsControl && sight.Path.Split('/').Contains(name))
            .OrderBy(sight => sight.Middle.X).Select(sight => sight.Text)];
}
