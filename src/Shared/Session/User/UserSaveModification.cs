namespace MORV.Shared;

/// <summary>A change to <see cref="UserSaveData"/>.</summary>
public abstract class UserSaveModification : SourcedModification
{
    public abstract void ApplyModification(UserSaveData userSave);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) { }
}

/// <summary>The changes to user data in a response, in the order in which they are applied.</summary>
public sealed class UserSaveModifications
{
    public List<UserSaveModification> Mods { get; set; } = [];
    [PublicAPI] public bool HasModifications => Mods.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in Mods.Passing(filter))
            mod.GetDisplayInfos(session, outList);
    }
}

/// <summary>Sets whether the reward for visiting a community link has been collected.</summary>
public sealed class UserSaveModification_CommunityLinkCollectedStatus(CommunityLinkType link, bool value) : UserSaveModification
{
    public CommunityLinkType Link { get; set; } = link;
    public bool Value { get; set; } = value;

    public override void ApplyModification(UserSaveData userSave) => userSave.SetCommunityLinkCollectedStatus(Link, Value);
}
