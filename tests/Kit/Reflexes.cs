using Engine;

namespace MORV.Tests;

/// <summary>A player who wants to get on: of all that can be clicked, takes what leads forward.</summary>
public static class Reflexes
{
    public const string THROW = "BoardHUDUI/m_rollButton";
    public const string AUTO_PLAY = "CombatHUDUI/m_autoPlayButton";
    public const string SPEED = "CombatHUDUI/m_speedButton";

    private static readonly string[] sm_forward =
    [
        "TitleUI/m_start", "RewardsUI/m_back", "HomeUI/play", "CharacterSelectionUI/m_fight", "CombatSummaryUI/m_back",
        "AdventureCardUI/m_back", "AdventureCardUI/m_choiceButtons", "JournalCardUI/m_back", "TreasureCardUI/m_back",
        "StashUI/m_rollButton", "StashUI/m_back", "StoryGoalInfoUI/m_back", "BoardCompleteUI/m_back", "SummoningRevealUI/next",
        "CasinoCardUI/m_diceButton", "CasinoCardUI/m_back", "MerchantCardUI/m_back", "SkillCheckUI/m_rollButton", "SkillCheckUI/m_back",
        "CombatantResurrectionUI/m_resurrectButton", "CombatantResurrectionUI/m_back", "CombatantResurrectionUI/choose",
        "DialogueUI/m_back", "NotEnoughCurrencyUI/m_back",
        "InventoryCardInspectorUI/m_back", "CardInventoryUI/m_useButton", "CardInventoryUI/m_back",
        "BountyBoardCompleteUI/m_back", "TowerSectionBoardCompleteUI/m_back",
        "TeleportConfirmationUI/m_confirmButton", "TurnstileArrowsUI/m_arrows", THROW,
    ];

    /// <returns>Null: there is nothing to do but watch.</returns>
    public static Sight? Next(IReadOnlyList<Sight> screen) => Ways(screen) is [var first, ..] ? first : null;

    /// <summary>The controls that lead forward equally well: the answers to a question, the arrows at a signpost.</summary>
    public static List<Sight> Ways(IReadOnlyList<Sight> screen) =>
        sm_forward.Select(path => screen.Where(sight => sight.IsControl && sight.Is(path)).ToList())
            .FirstOrDefault(ways => ways.Count > 0) ?? [];

    public static Sight? Control(this IEnumerable<Sight> screen, string path) =>
        screen.Where(sight => sight.IsControl && sight.Is(path)).Cast<Sight?>().FirstOrDefault();

    /// <summary>The texts of one screen, from the left to the right.</summary>
    public static List<string> Texts(this IEnumerable<Sight> screen, string name) =>
        [.. screen.Where(sight => !sight.IsControl && sight.Path.Split('/').Contains(name))
            .OrderBy(sight => sight.Middle.X).Select(sight => sight.Text)];
}
