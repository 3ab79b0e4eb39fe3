using System.Diagnostics;
using System.Runtime.Versioning;

namespace MORV.Tests;

[UnsupportedOSPlatform("windows")]
public sealed class PrivateFolderTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-");

    public void Dispose() => m_folder.Delete(recursive: true);

    [Theory]
    [InlineData("ln -s /nowhere")]
    [InlineData("mkfifo")]
    [InlineData("mkdir -m 300")] // could contain a link
    [InlineData("mkdir -m 400")]
    public void What_the_game_never_makes_is_found_at_any_depth_but_the_folder_itself_may_be_a_link(string make)
    {
        var data = m_folder.CreateSubdirectory("disk/data").FullName;
        var linked = Directory.CreateSymbolicLink(Path.Combine(m_folder.FullName, "linked"), data).FullName;
        Directory.CreateDirectory(Path.Combine(data, "service/published"));
        File.WriteAllText(Path.Combine(data, "service/Service.db"), "");
        Assert.Null(PrivateFolder.FindSpecialFile(linked));

        var specialFile = Path.Combine(linked, "service/published/.hidden");
        Process.Start("sh", ["-c", $"{make} '{specialFile}'"]).WaitForExit();
        var found = PrivateFolder.FindSpecialFile(linked);
        if (Directory.Exists(specialFile))
            File.SetUnixFileMode(specialFile, PrivateFolder.OWNER); // otherwise only root could delete it

        Assert.Equal(specialFile, found);
    }

    [Theory]
    [InlineData("place/data")]
    [InlineData("linked")]
    public void In_a_place_for_everybody_the_folder_must_be_the_players_own(string path)
    {
        // Like the place itself, this folder looks as if it were for everybody, so it would stay open anywhere else.
        const UnixFileMode forEverybody = (UnixFileMode)0b1_111_111_111;
        var data = m_folder.CreateSubdirectory("place/data");
        data.UnixFileMode = forEverybody;
        data.Parent!.UnixFileMode = forEverybody;
        Directory.CreateSymbolicLink(Path.Combine(m_folder.FullName, "linked"), data.FullName);

        PrivateFolder.Create(Path.Combine(m_folder.FullName, path)); // fails for anybody but the owner

        data.Refresh();
        Assert.Equal(PrivateFolder.OWNER, data.UnixFileMode);
    }
}
