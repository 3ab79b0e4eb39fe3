namespace MORV.Client;

/// <summary>A bar that shows a count against a maximum.</summary>
public class Meter : MeterBase<int>;

/// <summary>A meter for counts beyond two billion, such as the damage of a long battle.</summary>
public class LongMeter : MeterBase<long>;
