global using Tideward.Core;
global using Tideward.Data;
global using Tideward.Media;
global using Tideward.Net;
global using Tideward.Server;
global using Tideward.Tests.Support;
global using Xunit;
