namespace MORV.Shared;

/// <summary>Changes what counts as unseen. Null means no change; a list replaces the previous one.</summary>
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

    /// <summary>Adds a later change, so that this object has the effect of both.</summary>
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
