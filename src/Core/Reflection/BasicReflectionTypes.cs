/// <summary>The types of simple values, for comparison with the type of a field.</summary>
public static class BasicReflectionTypes
{
    public static readonly Type ByteType = typeof(byte);
    public static readonly Type BoolType = typeof(bool);
    public static readonly Type UShortType = typeof(ushort);
    public static readonly Type ShortType = typeof(short);
    public static readonly Type UIntType = typeof(uint);
    public static readonly Type IntType = typeof(int);
    public static readonly Type ULongType = typeof(ulong);
    public static readonly Type LongType = typeof(long);
    public static readonly Type FloatType = typeof(float);
    public static readonly Type DoubleType = typeof(double);
    public static readonly Type DecimalType = typeof(decimal);
    public static readonly Type StringType = typeof(string);
}
