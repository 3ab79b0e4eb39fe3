using Newtonsoft.Json.Linq;

namespace Platform.Login;

/// <summary>A user of the social network.</summary>
public class FBUser(IFacebookBridge bridge) : SocialUser, ISocialProfile
{
    private const int SMALL_PIXELS = 64, NORMAL_PIXELS = 100;

    public string ID { get; set; } = AccountUtility.NO_ID;

    /// <summary>The user's first name.</summary>
    public string? UserName { get; set; } = "";

    public string LastName { get; private set; } = "";
    public virtual bool IsFriend { get; set; }
    public SocialUserState State { get; set; } = SocialUserState.Offline;

    public Texture? Image => CachedImage;

    protected IFacebookBridge Bridge => bridge;

    /// <summary>The part of a request's path that identifies the user.</summary>
    protected virtual string PathName => Uri.EscapeDataString(ID);

    public static FBUser Read(IFacebookBridge bridge, JObject json) =>
        new(bridge) { ID = json.Text("id"), UserName = json.Text("first_name"), LastName = json.Text("last_name") };

    public override void Clear()
    {
        base.Clear();
        ID = AccountUtility.NO_ID;
        UserName = "";
        LastName = "";
        IsFriend = false;
        State = SocialUserState.Offline;
    }

    protected override void LoadImageFromAccount(ImageLoadParams parameters, Action<Texture?> callback)
    {
        if (!bridge.IsInitialized)
        {
            callback(null);
            return;
        }
        var size = parameters.Size == ImageLoadParams.ImageSize.Normal ? NORMAL_PIXELS : SMALL_PIXELS;
        bridge.Get(
            $"{PathName}/picture?redirect=true&type=normal&height={size}&width={size}",
            result => callback(result is { IsSuccess: true } ? result.Picture : null));
    }
}
