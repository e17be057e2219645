global using Xunit;
global using Tideward.Engine.Content;
global using Tideward.Engine.Scenes;
global using Tideward.Engine.Values;
global using Tideward.Tests.Support;
