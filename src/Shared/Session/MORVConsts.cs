namespace MORV.Shared;

/// <summary>Limits, special values and fixed template ids.</summary>
public static class MORVConsts
{
    public const int MAX_NUM_SKILLS = 3;
    public const int MAX_GEAR_LIMIT = 750;
    public const int MAX_DICE_LIMIT = 750;
    public const int MAX_MERCENARY_LIMIT = 100;
    public const int COUNT_EXCEEDED_LIMIT = 1000;

    public const int INVALID_INDEX = -1;
    [PublicAPI] public const int INVALID_COMBAT_SEED = -1;
    [PublicAPI] public const int INVALID_TOWER_SEED = -1;
    [PublicAPI] public const int INVALID_ROLL_COUNT = -1;
    public const int INVALID_ROLL_INDEX = -1;
    public const int INVALID_CONVERSION_LIMIT = -1;

    public const int GAME_SETTINGS_TID = 58633840;
    public const int COMBAT_SETTINGS_TID = 801509815;
    public const int BOARD_SETTINGS_TID = 925466348;
    public const int TOWER_SETTINGS_TID = 47965755;
    public const int BOUNTY_BOARD_SETTINGS_TID = 344287870;
    public const int GUILD_SETTINGS_TID = 225628646;

    /// <summary>The hero who is shown as a new player's token.</summary>
    public const int FIRST_HERO_TID = 482322648;

    public static readonly (int TID, int Index) INVALID_MERCENARY_INFO = (0, -1);
}
