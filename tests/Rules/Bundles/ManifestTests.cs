namespace MORV.Tests;

public sealed class ManifestTests
{
    [Fact]
    public void A_list_of_bundles_is_written_field_by_field_and_read_back_in_both_forms()
    {
        var entry =
            new BMEntry(7, "a.ab", new(255), size: 2, crc: 3) { m_alwaysLoaded = true, m_zassets = [new('x', 200)], m_requiredCodes = [] };
        var list = new BMList { items = [entry] };
        var bytes = list.ToByteArray();

        Assert.Equal(
        [
            1, 0, 0, 0, 7, 4, .. "a.ab"u8, 32, .. "000000000000000000000000000000ff"u8, 2, 0, 0, 0, 3, 0, 0, 0, 0, 1, 0,
            0, 0, 0, 0, 1, 0, 0, 0, 0xC8, 0x01, .. Enumerable.Repeat((byte)'x', 200), 0, 0, 0, 0, 0, 0, 0, 0,
        ], bytes);
        foreach (var file in new[] { bytes, list.ToJson() })
            Assert.Equal(bytes, BMList.Read(file, ManifestFormat.TypeOf(file))!.ToByteArray());
    }

    [Fact]
    public void Lengths_and_names_in_a_list_of_bundles_are_validated()
    {
        Assert.Null(BMList.FromByteArray(new byte[11]));
        Assert.Empty(BMList.FromByteArray(new byte[12])!.items);
        Assert.Throws<EndOfStreamException>(() => BMList.FromByteArray([0xFF, 0xFF, 0xFF, 0x7F, .. new byte[60]]));
        Assert.Throws<EndOfStreamException>(() => BMList.FromByteArray([1, 0, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0x07, 0, 0]));
        foreach (var name in new[] { "../a.ab", "..", "http://elsewhere/a.ab", "a.ab?x", "" })
            Assert.Throws<InvalidDataException>(() => BMList.Read(ListOf($"{name}>").ToByteArray(), ManifestType.BINARY));
    }

    [Theory]
    [InlineData("A>B B>C C>", "A>B,C B>C C>")]
    [InlineData("A>B,C B>C C>", "A>B,C B>C C>")]
    [InlineData("A>B B>A", "A>B,A B>A,B")]
    public void Flattening_lists_each_required_bundle_once(string before, string after)
    {
        var list = ListOf(before);

        list.FlattenRequiredBundles();

        Assert.Equal(
            after, string.Join(' ', list.items.Select(entry => $"{entry.m_name}>{string.Join(',', entry.m_requiredBundleNames!)}")));
    }

    [Fact]
    public void If_two_files_have_one_name_the_later_one_is_found_by_it()
    {
        var list = new AMList { items = [new(1, "a/icon.png"), new(2, "b/icon.png")] };
        var manifest = new AssetManifest();
        foreach (var file in new[] { list.ToByteArray(), list.ToJson() })
        {
            manifest.Load(file, ManifestFormat.TypeOf(file));
            Assert.Equal((2, 1, "b/icon.png"), (manifest.IDOfObjectName("icon"), manifest["a/icon.png"], manifest[2]!.Path));
        }

        manifest.Update("a/icon.png", tid.NULL);
        Assert.Equal((0, 1), (manifest.IDOfObjectName("icon"), manifest.Count));
        Assert.Equal(177670, AssetManifest.GetAssetHashCode("a.png"));

        manifest.Load(list.ToByteArray()[..^1], ManifestType.BINARY);
        Assert.True(manifest.IsEmpty);
    }

    [Fact]
    public void The_written_manifest_gives_the_ids_of_the_files_and_nothing_outside_the_content_is_opened()
    {
        var folder = Directory.CreateTempSubdirectory();
        new BundleBuilder(ContentIndex.Scan(Engine.FileSource.OfFolder(Repository.Content))).WriteShipped(folder.FullName);

        var shipped = ContentIndex.OfShipped(Repository.Content, folder.FullName);

        Assert.All(TestContent.Library.Index.TemplatePaths, path => Assert.Equal(path, shipped.PathOf(TestContent.Id(path))));
        Assert.Equal((true, false), (shipped.IsTemplate("settings/game"), shipped.IsTemplate("theme")));
        Assert.Null(shipped.Open("../README.md"));
        folder.Delete(recursive: true);
    }

    /// <param name="needs">Which bundles need which others, such as "A>B,C B>".</param>
    private static BMList ListOf(string needs) => new()
    {
        items =
        [
            .. needs.Split(' ').Select(line => line.Split('>')).Select(parts =>
                new BMEntry { m_name = parts[0], m_requiredBundleNames = [.. parts[1].Split(',', StringSplitOptions.RemoveEmptyEntries)] }),
        ],
    };
}
