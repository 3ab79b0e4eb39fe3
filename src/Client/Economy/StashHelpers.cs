namespace MORV.Client;

public static class StashHelpers
{
    /// <returns>0 before a player is loaded.</returns>
    public static int GetBoardStashXP() => Session.BoardSaveData.StashXP;
}
