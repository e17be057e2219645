global using Tideward.Tests.Support;
global using Xunit;
