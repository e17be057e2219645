global using Tideward.Harness.Bench;
