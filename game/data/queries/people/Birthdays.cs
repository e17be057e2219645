namespace Tideward.Data;

/// <summary>Whoever was born on the 29th of February celebrates a day earlier in the years that have none.</summary>
public static class Birthdays
{
    public static bool IsToday(DateTime birthday, DateTime today) =>
        today.Month == birthday.Month
        && today.Day == Math.Min(birthday.Day, DateTime.DaysInMonth(today.Year, today.Month));
}
