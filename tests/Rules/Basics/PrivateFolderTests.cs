namespace MORV.Tests;

public sealed class PrivateFolderTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-");

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void A_link_is_found_at_any_depth_but_the_folder_itself_may_be_one()
    {
        var data = m_folder.CreateSubdirectory("disk/data").FullName;
        var linked = Directory.CreateSymbolicLink(Path.Combine(m_folder.FullName, "linked"), data).FullName;
        Directory.CreateDirectory(Path.Combine(data, "service/published"));
        Assert.Null(PrivateFolder.FindLink(linked));

        File.CreateSymbolicLink(Path.Combine(data, "service/published/.hidden"), "/nowhere");
        Assert.Equal(Path.Combine(linked, "service/published/.hidden"), PrivateFolder.FindLink(linked));
    }
}
