global using Xunit;
global using Tideward.Engine.Content;
global using Tideward.Engine.Scenes;
global using Tideward.Engine.Values;
global using Tideward.Tests.Support;
global using Tideward.Core;
global using Tideward.Data;
global using Tideward.Engine.Platform;
