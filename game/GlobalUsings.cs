global using Tideward.Core;
global using Tideward.Engine.Platform;
