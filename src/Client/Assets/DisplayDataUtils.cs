/// <summary>Puts the picture that an id names where it is seen.</summary>
public static class DisplayDataUtils
{
    public static Sprite? GetIcon(int tid) => AssetFactory.Instance.LoadAsset<Sprite>(tid);

    /// <summary>Switches the image on. Where there is no such picture, nothing changes.</summary>
    public static void ApplySprite(this Image image, int tid)
    {
        if (GetIcon(tid) is not { } sprite)
            return;
        image.Owner.IsActive = true;
        image.Sprite = sprite;
    }
}
