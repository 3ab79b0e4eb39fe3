namespace MORV.Shared;

/// <summary>What the player hasn't looked at yet. An absent member means unchanged; a list is the complete new set.</summary>
public sealed class AlertsModifications
{
    public List<string>? UnseenItemInvIDs { get; set; }
    public List<int>? UnseenCardIDs { get; set; }
    public List<string>? UnseenAvatarKeys { get; set; }
    public List<int>? UnseenAvatarFrameTIDs { get; set; }
    public List<int>? UnseenBoardDieTIDs { get; set; }
    public List<int>? UnseenPlayerTitleTIDs { get; set; }
    public List<int>? UnseenTokenBaseTIDs { get; set; }
    public List<int>? UnseenTokenEffectTIDs { get; set; }
    public List<int>? UnseenTokenModelTIDs { get; set; }
    public bool? UnseenBountyBoard { get; set; }

    /// <summary>Takes in a later change, so that this set does the work of both.</summary>
    public void Merge(AlertsModifications later)
    {
        UnseenItemInvIDs = later.UnseenItemInvIDs ?? UnseenItemInvIDs;
        UnseenCardIDs = later.UnseenCardIDs ?? UnseenCardIDs;
        UnseenAvatarKeys = later.UnseenAvatarKeys ?? UnseenAvatarKeys;
        UnseenAvatarFrameTIDs = later.UnseenAvatarFrameTIDs ?? UnseenAvatarFrameTIDs;
        UnseenBoardDieTIDs = later.UnseenBoardDieTIDs ?? UnseenBoardDieTIDs;
        UnseenPlayerTitleTIDs = later.UnseenPlayerTitleTIDs ?? UnseenPlayerTitleTIDs;
        UnseenTokenBaseTIDs = later.UnseenTokenBaseTIDs ?? UnseenTokenBaseTIDs;
        UnseenTokenEffectTIDs = later.UnseenTokenEffectTIDs ?? UnseenTokenEffectTIDs;
        UnseenTokenModelTIDs = later.UnseenTokenModelTIDs ?? UnseenTokenModelTIDs;
        UnseenBountyBoard = later.UnseenBountyBoard ?? UnseenBountyBoard;
    }
}
