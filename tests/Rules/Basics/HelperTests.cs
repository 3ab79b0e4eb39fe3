using System.Collections;
using System.Reflection;

namespace MORV.Tests;

public sealed class HelperTests
{
    [Flags]
    private enum Bits { None = 0, One = 1, Two = 2, Four = 4, Five = 5 }

    [Theory]
    [InlineData("0aFF", new byte[] { 10, 255 })]
    [InlineData("0g", null)]
    [InlineData("abc", null)]
    [InlineData("", null)]
    public void Invalid_hexadecimal_text_gives_no_bytes(string text, byte[]? bytes) => Assert.Equal(bytes, HexUtility.ToBytes(text));

    [Theory]
    [InlineData(180, 5, true)]
    [InlineData(350, 15, true)]
    [InlineData(340, 15, false)]
    [InlineData(30, 15, false)]
    public void An_angle_is_near_zero_from_either_side(float angle, float deviation, bool isNear) =>
        Assert.Equal(isNear, MathUtility.AngleInRange(angle, deviation));

    [Theory]
    [InlineData(-3, 0, 25)]
    [InlineData(2, 2, 16)]
    [InlineData(8, 5, 25)]
    public void The_nearest_point_of_a_segment_lies_between_its_ends(float x, float projection, float distanceSqr) => Assert.Equal(
        (distanceSqr, projection), (MathUtility.PointToSegmentDistanceSqr(new(x, 4, 0), Vector3.Zero, new(5, 0, 0), out var along), along));

    [Theory]
    [InlineData(true, 80, 60)]
    [InlineData(true, 30, 30)]
    [InlineData(false, 80, 80)]
    [InlineData(false, 30, 60)]
    public void A_vector_is_kept_inside_or_outside_a_cone(bool inside, float degrees, float turnedTo)
    {
        var source = 2 * new Vector3(MathUtility.CosFromDegrees(degrees), MathUtility.CosFromDegrees(90 - degrees), 0);

        var kept = MathUtility.VecLimitDeviationAngleUtility(inside, source, MathUtility.CosFromDegrees(60), Vector3.UnitX);

        Assert.Equal(turnedTo, MathUtility.DegreesFromCos(kept.X / 2), 0.01f);
    }

    [Theory]
    [InlineData("5m 09s", "5m")]
    [InlineData("5m 19s", "5m 19s")]
    [InlineData("42s", "42s")]
    public void The_short_form_of_a_time_drops_a_second_unit_below_ten(string time, string shortened) => Assert.Equal(shortened, time.ToShortTimeString());

    [Theory]
    [InlineData(5, "One Four Five")]
    [InlineData(-1, "One Two Four Five")]
    public void A_number_contains_a_flag_if_all_its_bits_are_set(long bits, string flags) =>
        Assert.Equal(flags, string.Join(' ', Enum_Extension.GetFlags<Bits>(bits)));

    [Theory]
    [InlineData("Outer[[Inner, A]], B", "Outer[[Inner, A]]", "B")]
    [InlineData("Outer[[Inner, A]]", "Outer[[Inner, A]]", null)]
    public void A_type_name_ends_at_the_first_comma_outside_brackets(string full, string type, string? assembly)
    {
        TypeUtils.SplitFullyQualifiedTypeName(full, out var typeName, out var assemblyName);

        Assert.Equal((type, assembly), (typeName, assemblyName));
    }

    [Theory]
    [InlineData("class MORV::Shared::WeightedList::Entry", typeof(WeightedList.Entry))]
    [InlineData("class PolymorphicListBase<class MORV::Shared::Result>", typeof(PolymorphicListBase<Result>))]
    [InlineData("class PolymorphicListBase<class Schedule>", null)]
    [InlineData("class System::IO::File", typeof(File))]
    [InlineData("struct Schedule", null)]
    public void A_native_name_finds_its_class(string name, Type? type) => Assert.Equal(type, TypeNameDemangler.Get(name));

    [Fact]
    public void The_most_derived_class_is_found_unless_there_are_two_branches()
    {
        Assert.Equal(typeof(Leaf), typeof(Branch).FindDerivedType());
        Assert.Contains("more than one type derived from Trunk", Assert.Throws<InvalidOperationException>(typeof(Trunk).FindDerivedType).Message);
        Assert.NotNull(typeof(Leaf).FindField("m_rings", BindingFlags.Instance | BindingFlags.NonPublic));
    }

    [Fact]
    public void Corners_are_sorted_and_the_area_stays_the_same()
    {
        var area = new IntRect(new(5, 3), new(2, 5));

        area.ValidateRect();

        Assert.Equal(new IntRect(new(2, 3), new(5, 5)), area);
    }

    [Fact]
    public void The_checksum_of_a_text_is_that_of_its_bytes() =>
        Assert.Equal(CRC.CalcCRC32(new byte[] { 1, 0, 0, 0, 2, 1, 0, 0 }), CRC.CalcCRC32(new uint[] { 1, 258 }));

    [Fact]
    public void Dictionaries_can_be_merged_and_filtered()
    {
        var numbers = new Dictionary<int, string> { [1] = "old", [2] = "two" };

        numbers.MergeRange(new Dictionary<int, string> { [1] = "new", [4] = "four" });

        Assert.Equal(2, numbers.RemoveAll(pair => pair.Key % 2 == 0));
        Assert.Equal(["new"], numbers.Values);
    }

    [Fact]
    public void Fixed_numbers_and_vectors_change_in_place()
    {
        var number = new FixedValue(-3);
        var vector = new FixedVector2(0, 5);

        number.Squared();
        number.Sqrt();
        vector.Normalize();

        Assert.Equal((new FixedValue(3), new FixedVector2(0, 1)), (number, vector));
    }

    [Fact]
    public void A_list_of_rules_comes_back_from_its_file_with_kinds_and_gaps()
    {
        var list = new PolymorphicList { new LoudSampleEntry() };
        var file = Path.GetTempFileName();
        Assert.Equal(1, ((IList)list).Add("no rule"));

        PolymorphicListHelpers.SerializeToFile(file, list);
        var read = PolymorphicListHelpers.DeserializeFromFile<PolymorphicList>(file);
        File.Delete(file);

        Assert.True(read is [LoudSampleEntry, null]);
        Assert.IsType<LoudSampleEntry>(SerializerBridge.FromJson(SerializerBridge.ToJson(list[0])));
        Assert.Null(SerializerBridge.Load("""{ "Obj": { "$type": "System.IO.FileInfo" } }"""));
    }

    [Fact]
    public void A_duration_keeps_its_fraction_only_in_the_smallest_unit_shown()
    {
        var shown = new TimeAttribute(TimeUnits.Hours, TimeUnits.Seconds);

        Assert.Equal((true, false), (shown.CanDisplay(TimeUnits.Minutes), shown.CanDisplay(TimeUnits.Days)));
        Assert.Equal((90.5, 1), (shown.GetDisplayValue(90.5, TimeUnits.Seconds), shown.GetDisplayValue(1.75, TimeUnits.Hours)));
    }

    [Theory]
    [InlineData(-1, 10)]
    [InlineData(1, 10.5f)]
    [InlineData(2, 14)]
    [InlineData(3, 17.5f)]
    [InlineData(9, 18)]
    public void An_eased_move_is_slow_at_both_ends(float time, float place) =>
        Assert.Equal(new(place, 0, 0), MathUtility.EaseInOutCubic(time, new Vector3(10, 0, 0), new(8, 0, 0), duration: 4));

    [Theory]
    [InlineData(-1, 10)]
    [InlineData(0.25f, 15)]
    [InlineData(7, 30)]
    public void An_interpolation_never_overshoots(float rate, float blended) =>
        Assert.Equal(blended, MathUtility.BlendIntoAccumulator(rate, newValue: 30, smoothedAccumulator: 10));

    [Theory]
    [InlineData(14, 14)]
    [InlineData(16, 6)]
    [InlineData(4, 14)]
    public void A_point_that_leaves_a_sphere_enters_it_again_on_the_other_side(float x, float wrapped) =>
        Assert.Equal(new(wrapped, 0, 0), MathUtility.SphericalWrapAround(new(x, 0, 0), new(10, 0, 0), radius: 5));

    [Theory]
    [InlineData(0, 2, "cba")]
    [InlineData(1, 1, "abc")]
    [InlineData(0, 3, null)]
    [InlineData(-1, 0, null)]
    public void Swapping_elements_makes_a_copy_and_accepts_only_valid_indexes(int first, int second, string? swapped)
    {
        List<char> letters = [.. "abc"];

        if (swapped is null)
            Assert.Throws<IndexOutOfRangeException>(() => letters.Swap(first, second));
        else
            Assert.Equal(swapped, string.Concat(letters.Swap(first, second)));
        Assert.Equal("abc", string.Concat(letters));
    }

    [Fact]
    public void Sequences_skip_missing_and_failing_entries()
    {
        Assert.Equal([1, 3], new[] { "1", "x", "3" }.SelectWhere<string, int>(int.TryParse));
        Assert.Equal("abc", string.Concat(Enumerable_Extension.SelectMany<string?, char>(["ab", null, "c"], text => text)));
        Assert.Empty(Enumerable_Extension.Repeat(1, -2));
    }

    [Theory]
    [InlineData("""{ "ID": "0F8FAD5B-D9CB-469F-A165-70867728950E" }""", true, "0f8fad5b-d9cb-469f-a165-70867728950e")]
    [InlineData("""{ "ID": "no such thing" }""", false, "")]
    [InlineData("{}", false, "00000000-0000-0000-0000-000000000000")]
    public void An_identifier_is_taken_from_a_message_in_its_standard_form(string json, bool found, string id) =>
        Assert.Equal((found, id), (GUID.FromJson(Newtonsoft.Json.Linq.JObject.Parse(json), out var parsed), parsed.ID));

    [Theory]
    [InlineData(typeof(ResultList), true)]
    [InlineData(typeof(PolymorphicListBase<>), false)] // not of itself
    [InlineData(typeof(List<Result>), false)]
    public void A_generic_base_is_found_at_any_depth(Type type, bool derives) =>
        Assert.Equal(derives, type.IsSubclassOfGeneric(typeof(PolymorphicListBase<>)));

    [Theory]
    [InlineData(258, new byte[] { 2, 1, 0, 0 })]
    [InlineData(-1, new byte[] { 255, 255, 255, 255 })]
    public void Numbers_are_stored_with_the_lowest_byte_first(int number, byte[] bytes)
    {
        var written = new byte[5];
        number.CopyToBytes(written, 1);

        Assert.Throws<IndexOutOfRangeException>(() => 7.CopyToBytes(written, 2));

        Assert.Equal([0, .. bytes], written);
        Assert.Equal(number, written.IntAtOffset(1));
    }

    [Theory]
    [InlineData("a b&c=1/2")]
    [InlineData("100 % Würfel + 1")]
    public void A_text_escaped_for_a_URL_is_read_back_unchanged(string text)
    {
        var escaped = text.EscapeURL();

        Assert.DoesNotContain(escaped, letter => letter is ' ' or '&' or '=' or '/' || letter > 127);
        Assert.Equal(text, escaped.UnEscapeURL());
    }

    private class Trunk
    {
        private readonly int m_rings = 1;

        public int Rings => m_rings;
    }

    private class Branch : Trunk;

    private sealed class Leaf : Branch;

    private sealed class Twig : Trunk;
}
