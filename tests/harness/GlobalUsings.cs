global using Tideward.Debugging;
global using Tideward.Desktop;
global using Tideward.Harness.Balance;
global using Tideward.Harness.Bench;
global using Tideward.Harness.Tours;
global using Tideward.Tests.Support;
