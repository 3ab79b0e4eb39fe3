using static FixedMath;

namespace MORV.Tests;

public sealed class FixedValueTests
{
    public static TheoryData<int, int> Results => new()
    {
        { -16383, new FixedValue(-1f).m_rawValue },
        { -1, (Raw(-1) * Raw(1)).m_rawValue }, // a product rounds down
        { -5461, (FixedValue.NEGONE / new FixedValue(3)).m_rawValue }, // a quotient towards zero
        { int.MinValue, (Raw(int.MinValue) / -1).m_rawValue }, // wraps like all others
        { 23170, Sqrt(FixedValue.TWO).m_rawValue },
        { 5931641, Sqrt(FixedValue.MaxValue).m_rawValue },
        { 3 * FixedValue.c_one, Log2(new(8)).m_rawValue },
        { 0, Round(-FixedValue.POINTFIVE).m_rawValue },
        { 0, Ceiling(Raw(-4096)).m_rawValue },
        { 682, Acos(FixedValue.POINTFIVE) },
        { 4, Acos(FixedValue.ONE) },
        { 2048, Asin(FixedValue.ZERO) },
        { -1024, Atan2(FixedValue.NEGONE, FixedValue.ZERO) },
        { 2048, Atan2(FixedValue.ZERO, FixedValue.NEGONE) },
        { 512, Atan2(FixedValue.ONE, FixedValue.ONE) },
        { 196, DeltaAngle(4000, 100) },
        { 1024, ToFixedAngle(new FixedValue(90)) },
        { 5 * FixedValue.c_one, new FixedVector2(3, 4).Magnitude().m_rawValue },
        { 5000 * FixedValue.c_one, new FixedVector3(3000, 0, 4000).Magnitude().m_rawValue }, // its square doesn't fit
        { 1, new FixedVector2(Raw(100), Raw(-100)).Magnitude().m_rawValue },
    };

    [Theory]
    [MemberData(nameof(Results), DisableDiscoveryEnumeration = true)]
    public void Results_are_the_same_bit_for_bit(int expected, int actual) => Assert.Equal(expected, actual);

    [Fact]
    public void Fixed_numbers_are_stored_as_their_bits()
    {
        Assert.Equal("\"ffffc000,4000\"", SerializerBridge.ToJson(new FixedVector2(-1, 1)));
        Assert.Equal(new FixedVector3(-1, 0, 1), SerializerBridge.FromJson<FixedVector3>("\"ffffc000,zz,4000\""));
        Assert.Equal(Raw(7), SerializerBridge.FromJson<FixedValue>("""{ "m_rawValue": 7 }"""));
    }

    private static FixedValue Raw(int raw) => FixedValue.FromRawValue(raw);
}
