namespace MORV.Client;

/// <summary>Describes a hero's rank in words.</summary>
public static class RankDescription
{
    /// <summary>Shows no text for a rank without a description.</summary>
    public static void RefreshRankDescText(this Label text, int rank)
    {
        text.Owner.IsActive = true;
        text.SetText(GameManager.Session.LocSettings.GetRankDescriptionText(rank));
    }
}
