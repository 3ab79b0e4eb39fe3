namespace MORV.Tests;

/// <summary>Creates plain boxes to fill a list with.</summary>
internal static class Blocks
{
    public static Box Add(SceneObject parent, float width, float height, string color = "teal")
    {
        var block = new SceneObject("Block", parent, withBox: true);
        block.Box!.SetSize(width, height);
        block.Add<Image>().Color = Theme.Color(color);
        return block.Box;
    }
}
