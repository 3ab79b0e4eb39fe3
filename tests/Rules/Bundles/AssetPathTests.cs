namespace MORV.Tests;

public sealed class AssetPathTests
{
    [Theory]
    [InlineData(@" Assets\Bundles\\Ref\List.asset ", "Assets/Bundles/Ref/", "List", ".asset", "Ref/List.asset")]
    [InlineData("/assets/RESOURCES/a.b.png", "assets/RESOURCES/", "a.b", ".png", "a.b.png")]
    [InlineData("v1.2/notes", "v1.2/", "notes", "", "v1.2/notes")] // a dot in a folder is no extension
    [InlineData("//", "", "", "", "")]
    public void A_path_is_normalised(string text, string directory, string name, string extension, string factoryPath)
    {
        var path = new AssetPath(text);

        Assert.Equal((directory, name, extension), (path.Directory, path.FileNameWithoutExtension, path.Extension));
        Assert.Equal((directory + name, factoryPath), (path.PathWithoutExtension, path.FactoryPath));
    }

    [Fact]
    public void Only_paths_outside_the_assets_folder_get_it_as_a_prefix()
    {
        Assert.Equal("Assets/Bundles/a", AssetPath.ToBundlePath("a").Path);
        Assert.Equal("Assets/a", AssetPath.ToBundlePath("Assets/a").Path);
        Assert.Equal("Assets/Bundles/assets/a", AssetPath.ToBundlePath("assets/a").Path);
        Assert.Equal("assets/a", new AssetPath("assets/a").ToBundlePath().Path);
        Assert.Equal("Assets/x/y/z", AssetPath.Combine(new AssetPath("x/file.txt"), ["y", "z"])!.Path);
    }

    [Fact]
    public void An_empty_path_is_invalid_and_paths_are_case_sensitive()
    {
        Assert.True(new AssetPath("") == null);
        Assert.False(new AssetPath("").Equals((object)new AssetPath("")));
        Assert.True(new AssetPath("a") != new AssetPath("A"));
    }
}
