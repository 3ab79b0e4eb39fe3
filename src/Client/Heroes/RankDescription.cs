namespace MORV.Client;

/// <summary>A hero's rank in words.</summary>
public static class RankDescription
{
    /// <summary>Empty for a rank of which nothing is said.</summary>
    public static void RefreshRankDescText(this Label text, int rank)
    {
        text.Owner.IsActive = true;
        text.SetText(GameManager.Session.LocSettings.GetRankDescriptionText(rank));
    }
}
