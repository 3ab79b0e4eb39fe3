namespace MORV.Tests;

public sealed class ContentLibraryTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory();

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void Paths_become_ids_and_defaults_come_from_the_referenced_file()
    {
        var library = With(
            ("first", """{ "$type": "SampleTemplate", "id": 7, "m_size": 3, "m_faces": [4, 5] }"""),
            ("second",
                """{ "$like": "first", "m_nextTID": "first", "m_entries": [{ "m_day": "Friday" }, { "$type": "LoudSampleEntry" }] }"""));

        var second = library.Get<SampleTemplate>("second");

        Assert.Equal((tid.Of("second"), 7, 3), (second.TID, second.m_nextTID, second.m_size));
        Assert.Equal([4, 5], second.m_faces);
        Assert.Equal(DayOfWeek.Friday, second.m_entries[0].m_day);
        Assert.IsType<LoudSampleEntry>(second.m_entries[1]);
        Assert.Same(library.Get<SampleTemplate>("first"), library.Find<SampleTemplate>(7));
        Assert.Null(library.Find<OtherSampleTemplate>(7));
    }

    [Fact]
    public void The_files_of_a_folder_are_merged_and_the_later_of_two_defaults_wins()
    {
        var library = With(
            ("whole", """{ "$type": "SampleTemplate", "$like": ["plain", "areas/"] }"""),
            ("plain", """{ "m_size": 2, "m_faces": [9], "m_nextTID": 5 }"""),
            ("areas/Board", """{ "m_size": 3, "m_faces": [1] }"""),
            ("areas/Shop", """{ "m_faces": [2] }"""));

        var whole = library.Get<SampleTemplate>("whole");

        Assert.Equal((3, 5), (whole.m_size, whole.m_nextTID));
        Assert.Equal([1, 2], whole.m_faces);
    }

    [Fact]
    public void A_template_written_in_place_is_found_by_its_id()
    {
        var library = With(("outer", """{ "$type": "SampleTemplate", "m_nextTID": { "m_size": 9 } }"""));

        Assert.Equal(9, library.Find<SampleTemplate>(library.Get<SampleTemplate>("outer").m_nextTID)!.m_size);
    }

    [Fact]
    public void A_program_leaves_out_entries_whose_class_it_lacks() =>
        Assert.Single(With(("a", """{ "$type": "SampleTemplate", "m_entries": [{ "$type": "OnlyOnScreen" }, {}] }"""))
            .Get<SampleTemplate>("a").m_entries);

    [Theory]
    [InlineData(""" "m_sise": 2 """, "content/bad.json: m_sise: SampleTemplate has no such field")]
    [InlineData(""" "m_size": 2.5 """, "content/bad.json: m_size: 2.5 isn't a valid Int32")]
    [InlineData(""" "m_size": 0 """, "content/bad.json: m_size: too small")]
    [InlineData(""" "m_title": "broken" """, "content/bad.json: its check failed: the check is broken")]
    [InlineData(""" "m_nextTID": "nowhere" """, "content/bad.json: m_nextTID: there is no file \"nowhere\"")]
    [InlineData(""" "m_nextTID": "other" """, "content/bad.json: m_nextTID: \"other\" has the type OtherSampleTemplate")]
    [InlineData(""" "m_entries": [{}, { "m_day": "Someday" }] """, "content/bad.json: m_entries[1].m_day: \"Someday\" isn't a valid DayOfWeek")]
    [InlineData(""" "m_entries": [{}, null] """, "content/bad.json: m_entries[1]: an empty entry does nothing")]
    [InlineData(""" "m_entries": [{ "$type": "Nobody" }] """, "content/bad.json: m_entries[0].$type: there is no class Nobody")]
    [InlineData(""" "m_entries": [{ "$type": "LoudSampleEntry", "m_volume": 11 }] """, "m_entries[0].m_volume: must be from 0 to 1")]
    [InlineData(""" "m_entries": [{ "$type": "LoudSampleEntry", "m_seconds": -2 }] """, "m_entries[0].m_seconds: a duration can't be")]
    [InlineData(""" "m_entries": [{ "$type": "LoudSampleEntry", "m_echo": "Schedule" }] """, "\"Schedule\" isn't the name of a class derived from SampleEntry")]
    [InlineData(""" "m_draws": [{ "m_weight": 0 }] """, "content/bad.json: m_draws: no entry has a weight above 0")]
    [InlineData(""" "$like": "bad" """, "content/bad.json: the files named by \"$like\" refer to each other in a circle")]
    [InlineData(""" "$like": "areas/" """, "content/areas/Shop.json: m_size: another file in \"areas/\" sets this field, too")]
    [InlineData(""" "id": 5 """, "other has the same id as bad")]
    public void A_mistake_is_reported_with_its_file_and_field(string fields, string message)
    {
        var library = With(("bad", $$"""{ "$type": "SampleTemplate", {{fields}} }"""),
            ("other", """{ "$type": "OtherSampleTemplate", "id": 5 }"""),
            ("areas/Board", """{ "m_size": 3 }"""), ("areas/Shop", """{ "m_size": 4 }"""));
        var report = new ContentReport(library);

        library.Check(report);

        Assert.Contains(report.Errors, error => error.Contains(message));
    }

    [Fact]
    public void A_segment_whose_end_is_given_in_milliseconds_is_reported()
    {
        var library = With(("segments", """{ "$type": "SegmentDefinitions", "TimedSegments": [{ "EndDate": 4102444800000 }] }"""));
        var report = new ContentReport(library);

        library.Check(report);

        Assert.Contains("TimedSegments[0].EndDate: 4102444800000 is too large for a date", Assert.Single(report.Errors));
    }

    private ContentLibrary With(params (string Path, string Json)[] files)
    {
        m_folder.CreateSubdirectory("areas");
        foreach (var (path, json) in files)
            File.WriteAllText(Path.Combine(m_folder.FullName, $"{path}.json"), json);
        return new(m_folder.FullName);
    }
}
