namespace MORV.Client;

public static class StashHelpers
{
    /// <returns>0 until a player has been loaded.</returns>
    public static int GetBoardStashXP() => Session.BoardSaveData.StashXP;
}
