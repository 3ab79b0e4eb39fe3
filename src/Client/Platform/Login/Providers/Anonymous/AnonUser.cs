namespace Platform.Login;

/// <summary>An anonymous profile, which has nothing but an id.</summary>
public class AnonUser : ISocialProfile
{
    public string ID { get; set; } = "";
    public string? UserName { get; set; } = "";
    public Texture? Image { get; set; }
    public SocialUserState State { get; set; }

    public virtual bool IsFriend => false;
}

/// <summary>The device's own anonymous profile. It has no credentials and no friends.</summary>
public sealed class AnonLocalUser : AnonUser, ISocialLocalUser
{
    public bool Authenticated { get; set; }
    public bool Underage { get; set; }

    public override bool IsFriend => true;

    public IReadOnlyList<ISocialProfile>? Friends => null;

    public void LoadFriends(Action<bool>? callback) => callback?.Invoke(true);
}
