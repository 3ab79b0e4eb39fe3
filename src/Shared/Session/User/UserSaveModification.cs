namespace MORV.Shared;

/// <summary>One change of <see cref="UserSaveData"/>.</summary>
public abstract class UserSaveModification : SourcedModification
{
    public abstract void ApplyModification(UserSaveData userSave);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) { }
}

/// <summary>The changes of the user data in one answer, in the order in which they are applied.</summary>
public sealed class UserSaveModifications
{
    public List<UserSaveModification> Mods { get; set; } = [];
    public bool HasModifications => Mods.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList, Predicate<SourcedModification>? filter = null)
    {
        foreach (var mod in Mods.Passing(filter))
            mod.GetDisplayInfos(session, outList);
    }
}

/// <summary>The reward of a community link is collected, or can be again.</summary>
public sealed class UserSaveModification_CommunityLinkCollectedStatus(CommunityLinkType link, bool value) : UserSaveModification
{
    public CommunityLinkType Link { get; set; } = link;
    public bool Value { get; set; } = value;

    public override void ApplyModification(UserSaveData userSave) => userSave.SetCommunityLinkCollectedStatus(Link, Value);
}
