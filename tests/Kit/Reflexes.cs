using Engine;

namespace MORV.Tests;

/// <summary>A player who wants to get on: of all that can be clicked, takes what leads forward.</summary>
public static class Reflexes
{
    public const string THROW = "m_rollPanel/m_rollButton";
    public const string AUTO_PLAY = "CombatHUDUI/m_autoPlayButton";
    public const string SPEED = "CombatHUDUI/m_speedButton";

    private const string BACK = "m_back";

    /// <summary>The one <c>m_back</c> that leads nowhere: it only opens the battle's menu.</summary>
    private const string PAUSE = "CombatHUDUI/m_back";

    /// <summary>The way on from a screen is its <c>m_back</c>. Listed are only the screens on which that isn't so.</summary>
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

    /// <summary>For screens that have no way back, or not yet.</summary>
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

    /// <returns>Null: there is nothing to do but watch.</returns>
    public static Sight? Next(IReadOnlyList<Sight> screen) => Ways(screen) is [var first, ..] ? first : null;

    /// <summary>The controls that lead forward equally well: the answers to a question, the arrows at a signpost.</summary>
    public static List<Sight> Ways(IReadOnlyList<Sight> screen)
    {
        List<Sight> Controls(string path) => [.. screen.Where(sight => sight.IsControl && sight.Is(path))];

        // Of two screens that can both be reached, the one that opened last lies on top.
        List<Sight> back = [.. Controls(BACK).Where(sight => !sight.Is(PAUSE)).TakeLast(1)];
        IEnumerable<List<Sight>> ways = [.. sm_beforeBack.Select(Controls), back, .. sm_withoutBack.Select(Controls), Controls(THROW)];
        return ways.FirstOrDefault(way => way.Count > 0) ?? [];
    }

    public static Sight? Control(this IEnumerable<Sight> screen, string path) =>
        screen.Where(sight => sight.IsControl && sight.Is(path)).Cast<Sight?>().FirstOrDefault();

    /// <summary>The texts of one screen, from the left to the right.</summary>
    public static List<string> Texts(this IEnumerable<Sight> screen, string name) =>
        [.. screen.Where(sight => !sight.IsControl && sight.Path.Split('/').Contains(name))
            .OrderBy(sight => sight.Middle.X).Select(sight => sight.Text)];
}
