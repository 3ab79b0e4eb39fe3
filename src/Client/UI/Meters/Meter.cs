namespace MORV.Client;

/// <summary>A bar that shows a count against a maximum.</summary>
public class Meter : MeterBase<int>;

/// <summary>One for counts beyond two thousand million, as the damage of a long battle.</summary>
public class LongMeter : MeterBase<long>;
