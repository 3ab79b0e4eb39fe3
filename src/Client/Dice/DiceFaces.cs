namespace MORV.Client;

internal static class DiceFaces
{
    /// <summary>The picture of one face of one die.</summary>
    public static int PictureOf(ItemInstance die, int faceIndex) =>
        die.Session.Loader.LoadAsset<DieFaceDescriptor>(die.Die!.LookupFaceType(die, faceIndex))?.UISpriteTID ?? tid.NULL;
}
